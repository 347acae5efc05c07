using System.Globalization;
using System.Text.RegularExpressions;

namespace Tools.Compile.Tables;

/// <summary>What formulas can name: values, and functions that a file defines. Those around it are found too.</summary>
sealed partial class Names
{
    const int Deepest = 100;

    /// <summary>A text with braces, a number, or the formula of a function.</summary>
    sealed record Named(object Value, string[]? Parameters = null);

    readonly Names? outer;
    readonly Dictionary<string, Named> own = [];
    readonly HashSet<string> asked;
    int depth;

    /// <summary>What the column of a table's row holds: of('Condition', 61, 'm_fValue'). The outermost names know it.</summary>
    public Func<string, string, string, object>? Of { get; init; }

    /// <summary>Names of their own, which know those around them. Each file takes down anew what it asked for.</summary>
    public Names(Names? outer = null, bool isFile = false)
    {
        this.outer = outer;
        asked = isFile || outer == null ? [] : outer.asked;
        depth = outer?.depth ?? 0;
    }

    static readonly Dictionary<string, Func<object[], object>> functions = new()
    {
        ["round"] = a => a.Length > 1 ? Round(Number(a, 0) / Number(a, 1)) * Number(a, 1) : Round(Number(a, 0)),
        ["floor"] = a => Math.Floor(Number(a, 0)),
        ["ceil"] = a => Math.Ceiling(Number(a, 0)),
        ["min"] = a => a.Min(Formula.Number),
        ["max"] = a => a.Max(Formula.Number),
        ["nice"] = a => Nice(Number(a, 0)),
        ["pad"] = a => ((long)Number(a, 0)).ToString("D" + (int)Number(a, 1)),
        ["thousands"] = a => Number(a, 0).ToString("N0", CultureInfo.InvariantCulture),
        ["upper"] = a => Formula.Text(a[0]).ToUpperInvariant(),
        ["count"] = a => (double)Formula.Text(a[0]).Split('|').Length,
    };

    static double Number(object[] arguments, int index) =>
        index < arguments.Length
            ? Formula.Number(arguments[index])
            : throw new FormatException("a function is given too little");

    static double Round(double value) => Math.Round(value, MidpointRounding.AwayFromZero);

    /// <summary>A price or a prize as people like it: two digits that count, the rest zeros.</summary>
    static double Nice(double value)
    {
        if (Math.Abs(value) < 100)
            return Round(value);
        var unit = Math.Pow(10, Math.Floor(Math.Log10(Math.Abs(value))) - 1);
        return Round(value / unit) * unit;
    }

    /// <summary>Whether the file has needed the name so far.</summary>
    public bool IsAsked(string name) => asked.Contains(name);

    public IEnumerable<string> Own => own.Keys;

    Names Outermost => outer?.Outermost ?? this;

    IEnumerable<string> All => own.Keys.Concat(outer?.All ?? []);

    public void Set(string name, object value, string[]? parameters = null) => own[name] = new(value, parameters);

    public object? Find(string name)
    {
        asked.Add(name);
        for (var names = this; names != null; names = names.outer)
            if (names.own.TryGetValue(name, out var named))
                return named.Value;
        return null;
    }

    public object Get(string name)
    {
        var value = Find(name) ?? throw new FormatException($"there is no {name} here{Nearest.Hint(name, All)}");
        return value is string text ? Fill(text) : value;
    }

    public object Call(string name, object[] arguments)
    {
        for (var names = this; names != null; names = names.outer)
            if (names.own.TryGetValue(name, out var named) && named.Parameters is { } parameters)
            {
                if (parameters.Length != arguments.Length)
                    throw new FormatException($"{name} takes {parameters.Length} values and gets {arguments.Length}");
                var inside = new Names(this);
                for (var i = 0; i < parameters.Length; i++)
                    inside.Set(parameters[i], arguments[i]);
                asked.Add(name);
                return inside.Deeper(() => Formula.Evaluate((string)named.Value, inside));
            }
        if (name == "of" && arguments.Length == 3)
            return Outermost.Of!(Formula.Text(arguments[0]), Formula.Text(arguments[1]), Formula.Text(arguments[2]));
        return functions.TryGetValue(name, out var function)
            ? function(arguments)
            : throw new FormatException($"there is no function {name}{Nearest.Hint(name, functions.Keys.Concat(All))}");
    }

    /// <summary>
    /// Works out what stands in braces. A text that is one formula and nothing else keeps its number. Numbers in braces are
    /// formats of the game's and stay, and {{ is a brace.
    /// </summary>
    public object Fill(string text)
    {
        if (!text.Contains('{'))
            return text;
        return Deeper(() =>
        {
            if (Braces().Match(text) is var first && first.Length == text.Length && first.Groups[1].Success)
                return Formula.Evaluate(first.Groups[1].Value, this);
            return Braces().Replace(text, Replaced);
        });

        string Replaced(Match match)
        {
            if (match.Groups[1].Success)
                return Formula.Text(Formula.Evaluate(match.Groups[1].Value, this));
            return match.Value == "{{" ? "{" : match.Value;
        }
    }

    object Deeper(Func<object> work)
    {
        if (++depth > Deepest)
            throw new FormatException("a formula needs itself");
        try
        {
            return work();
        }
        finally
        {
            depth--;
        }
    }

    [GeneratedRegex(@"\{\{|\{\d+(?:[,:][^{}]*)?\}|\{([^{}]+)\}")]
    private static partial Regex Braces();
}
