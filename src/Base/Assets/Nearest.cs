namespace Base;

/// <summary>Finds what somebody meant who wrote a name that does not exist.</summary>
public static class Nearest
{
    /// <summary>" (did you mean X?)", or "" if nothing is near.</summary>
    public static string Hint(string written, IEnumerable<string> known)
    {
        string? best = null;
        var least = Math.Max(2, written.Length / 3) + 1;
        foreach (var name in known)
        {
            var distance = Distance(written, name);
            if (distance < least)
            {
                best = name;
                least = distance;
            }
        }
        return best == null ? "" : $" (did you mean {best}?)";
    }

    /// <summary>
    /// How many letters have to be inserted, dropped, replaced or swapped with their neighbour. A difference of case
    /// alone counts one.
    /// </summary>
    static int Distance(string a, string b)
    {
        if (a.Equals(b, StringComparison.OrdinalIgnoreCase))
            return a == b ? 0 : 1;
        int[] beforeLast = new int[b.Length + 1], last = new int[b.Length + 1], row = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++)
            last[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                row[j] = Math.Min(Math.Min(row[j - 1], last[j]) + 1, last[j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1));
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                    row[j] = Math.Min(row[j], beforeLast[j - 2] + 1);
            }
            (beforeLast, last, row) = (last, row, beforeLast);
        }
        return last[b.Length];
    }
}
