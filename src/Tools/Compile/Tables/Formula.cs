using System.Globalization;

namespace Tools.Compile.Tables;

/// <summary>
/// What can stand in braces: numbers, 'texts' and names with + - * / % ^, comparisons, a ? b : c, list[position] and
/// functions. Values are numbers or texts; a text that reads as a number is one.
/// </summary>
sealed class Formula
{
    readonly string text;
    readonly Names names;
    int at;
    bool isSkipping; // the half of a choice that was not taken

    Formula(string text, Names names)
    {
        this.text = text;
        this.names = names;
    }

    /// <summary>Works a formula out. Mistakes are thrown as <see cref="FormatException"/>.</summary>
    public static object Evaluate(string text, Names names)
    {
        var formula = new Formula(text, names);
        var value = formula.Choice();
        return formula.Peek() == '\0' ? value : throw formula.Unexpected();
    }

    public static double Number(object value) => value switch
    {
        double number => number,
        string text when double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) => number,
        _ => throw new FormatException($"\"{value}\" is not a number"),
    };

    public static string Text(object value) =>
        value is double number ? number.ToString("0.######", CultureInfo.InvariantCulture) : (string)value;

    object Choice()
    {
        var value = Comparison();
        if (!Take("?"))
            return value;
        var isTrue = Number(value) != 0;
        var yes = Half(isTrue);
        Expect(":");
        var no = Half(!isTrue);
        return isTrue ? yes : no;
    }

    object Half(bool isTaken)
    {
        var before = isSkipping;
        isSkipping |= !isTaken;
        var value = Choice();
        isSkipping = before;
        return value;
    }

    object Comparison()
    {
        var left = Sum();
        foreach (var (sign, test) in comparisons)
            if (Take(sign))
            {
                var right = Sum();
                var order = left is string text && right is string other
                    ? string.CompareOrdinal(text, other)
                    : Number(left).CompareTo(Number(right));
                return test(order) ? 1.0 : 0.0;
            }
        return left;
    }

    static readonly (string Sign, Func<int, bool> Test)[] comparisons =
    [
        ("<=", c => c <= 0), (">=", c => c >= 0), ("==", c => c == 0), ("!=", c => c != 0),
        ("<", c => c < 0), (">", c => c > 0),
    ];

    object Sum()
    {
        var value = Product();
        while (true)
            if (Take("+"))
                value = Number(value) + Number(Product());
            else if (Take("-"))
                value = Number(value) - Number(Product());
            else
                return value;
    }

    object Product()
    {
        var value = Power();
        while (true)
            if (Take("*"))
                value = Number(value) * Number(Power());
            else if (Take("/"))
                value = Number(value) / Number(Power());
            else if (Take("%"))
                value = Number(value) % Number(Power());
            else
                return value;
    }

    object Power()
    {
        if (Take("-"))
            return -Number(Power());
        var value = Atom();
        return Take("^") ? Math.Pow(Number(value), Number(Power())) : value;
    }

    object Atom()
    {
        var next = Peek();
        if (Take("("))
        {
            var value = Choice();
            Expect(")");
            return value;
        }
        if (Take("'"))
        {
            var end = text.IndexOf('\'', at);
            if (end < 0)
                throw new FormatException("a text has no second '");
            var value = text[at..end];
            at = end + 1;
            return isSkipping ? 0.0 : value;
        }
        if (char.IsAsciiDigit(next) || next == '.')
            return double.Parse(Word(c => char.IsAsciiDigit(c) || c == '.'), CultureInfo.InvariantCulture);
        if (!char.IsLetter(next) && next != '_')
            throw Unexpected();
        var name = Word(c => char.IsLetterOrDigit(c) || c == '_');
        if (Take("("))
            return Arguments() is var arguments && isSkipping ? 0.0 : names.Call(name, arguments);
        if (!Take("["))
            return isSkipping ? 0.0 : names.Get(name);
        var place = (int)Number(Choice());
        Expect("]");
        if (isSkipping)
            return 0.0;
        var list = Text(names.Get(name)).Split('|');
        return place >= 1 && place <= list.Length
            ? list[place - 1].Trim()
            : throw new FormatException($"{name} has {list.Length} entries, and no {place}");
    }

    object[] Arguments()
    {
        var arguments = new List<object>();
        while (!Take(")"))
        {
            if (arguments.Count > 0)
                Expect(",");
            arguments.Add(Choice());
        }
        return [.. arguments];
    }

    char Peek()
    {
        while (at < text.Length && text[at] == ' ')
            at++;
        return at < text.Length ? text[at] : '\0';
    }

    bool Take(string sign)
    {
        Peek();
        if (string.CompareOrdinal(text, at, sign, 0, sign.Length) != 0)
            return false;
        at += sign.Length;
        return true;
    }

    bool Expect(string sign) => Take(sign) ? true : throw Unexpected();

    string Word(Func<char, bool> belongs)
    {
        var start = at;
        while (at < text.Length && belongs(text[at]))
            at++;
        return text[start..at];
    }

    FormatException Unexpected() =>
        new(Peek() == '\0' ? $"{{{text}}} ends too early" : $"{{{text}}} makes no sense at \"{text[at..]}\"");
}
