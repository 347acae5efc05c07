namespace Rules.Model;

/// <summary>A choice that is kept by its name, so that it outlives a change of the numbers.</summary>
public sealed class EnumToString(Type type)
{
    readonly Type m_type = type;
    int m_iNumber;
    string m_szName = Enum.GetNames(type)[0];

    public string Name => m_szName;

    /// <summary>Whether the type still has such a name.</summary>
    public bool Validate() => Enum.IsDefined(m_type, m_szName);

    public void SetEnum<T>(T value) where T : struct, Enum
    {
        if (typeof(T) != m_type || !Enum.IsDefined(value))
            return;
        var number = Convert.ToInt32(value);
        if (number == m_iNumber && Validate())
            return; // another name of the same number
        m_szName = value.ToString();
        m_iNumber = number;
    }

    /// <summary>The value; the first one, with a line in the log, if the name is missing or unknown.</summary>
    public T GetEnum<T>() where T : struct, Enum
    {
        if (m_szName == "")
        {
            VezLogManager.Warning("{0} : 값이 설정되어 있지 않습니다", this);
            m_szName = Enum.GetNames(m_type)[0];
        }
        else if (!Validate())
            VezLogManager.Warning("{0} : EnumType({1})에서 {2}를 찾을 수 없습니다", this, m_type, m_szName);
        return Enum.TryParse<T>(m_szName, out var value) ? value : Enum.GetValues<T>()[0];
    }
}
