using System.Text;

namespace Rules.Tables;

/// <summary>The members of an enumeration by their names in UTF-8, so that a table file needs no text for each.</summary>
static class EnumNames<T> where T : struct, Enum
{
    static readonly (byte[] Name, T Member)[] members =
        [.. from name in Enum.GetNames<T>() select (Encoding.UTF8.GetBytes(name), Enum.Parse<T>(name))];

    // Rows that stand together mostly name the same one.
    static int last;

    public static T Find(ReadOnlySpan<byte> name)
    {
        var (known, member) = members[last];
        if (name.SequenceEqual(known))
            return member;
        for (var i = 0; i < members.Length; i++)
            if (name.SequenceEqual(members[i].Name))
                return members[last = i].Member;
        return BaseTemplate.StringToEnum<T>(Encoding.UTF8.GetString(name));
    }
}
