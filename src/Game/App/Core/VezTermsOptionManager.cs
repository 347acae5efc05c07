using Engine.Core;
using Rules.Fight;
using Rules.Tables;

namespace Game.App;

/// <summary>Tells options that hold under conditions what happens in a battle.</summary>
public sealed class VezTermsOptionManager : MonoSingleton<VezTermsOptionManager>
{
    readonly List<TermsOption> m_listTermsOption = [];

    public void RegisterTermsOption(TermsOption option) => m_listTermsOption.Add(option);

    public void UnRegisterTermsOption(TermsOption option) => m_listTermsOption.Remove(option);

    public void RemoveAll() => m_listTermsOption.Clear();

    /// <summary>Tells the options of one owner, or without one all of them, that something has happened.</summary>
    public void SetTermsValue(TermsType eTermsType, float fValue, GameObject? goOwner = null)
    {
        for (var i = 0; i < m_listTermsOption.Count; i++)
            if (!goOwner || ReferenceEquals(m_listTermsOption[i].Owner, goOwner))
                m_listTermsOption[i].SetTermsValue(eTermsType, fValue);
    }
}
