namespace Rules.Tables;

/// <summary>A command of the developers' console.</summary>
public sealed class CommandContext
{
    public string commandKey = "";
    [Whole] public CommandGroup commandGroup;
    /// <summary>What it does, for its help.</summary>
    public string commandPrompt = "";
    /// <summary>
    /// Numbers of <see cref="ConvertibleType"/> between commas, one for each parameter, with or without braces.
    /// </summary>
    public string convertibleArgs = "";
    /// <summary>What each parameter is, in the same order.</summary>
    public string promptArgs = "";

    /// <summary>The class that carries it out.</summary>
    [Computed] public string className = "";
    /// <summary>What each parameter is, by the name of its type; those of one type stand between commas.</summary>
    [Computed] public Dictionary<string, string> paramInfo = [];
}

/// <summary>The commands by their keys, as the file writes those.</summary>
public sealed class CommandTemplate : BaseTemplate
{
    readonly OrderedDictionary<string, CommandContext> m_dicCollection = [];

    public OrderedDictionary<string, CommandContext> dicCommand => m_dicCollection;

    public override Type RowType => typeof(CommandContext);

    public override eTemplateType GetTemplateType() => eTemplateType.eCommand;

    public override void Clear() => m_dicCollection.Clear();

    public override bool IsEmpty() => m_dicCollection.Count == 0;

    protected override void LoadBinFile()
    {
        foreach (var row in ReadRows<CommandContext>(BinLoader.GetTemplateBytes(FileName)))
        {
            var key = row.commandKey;
            row.commandKey = key.ToLowerInvariant();
            row.className = $"Command{char.ToUpperInvariant(key[0])}{key[1..]}";
            AddParameters(row);
            m_dicCollection.TryAdd(key, row);
        }
    }

    static void AddParameters(CommandContext row)
    {
        if (row.convertibleArgs == "")
            return;
        var types = Split(row.convertibleArgs);
        var prompts = Split(row.promptArgs);
        if (types.Length != prompts.Length)
        {
            VezLogManager.Error("ConvertibleArgs와 PromptArgs 매칭에 실패하였습니다. Excel 파일을 확인해주세요.");
            return;
        }
        foreach (var (type, prompt) in types.Zip(prompts))
        {
            if (!int.TryParse(type, out var number) || number is < 1 or >= (int)ConvertibleType.Max)
            {
                VezLogManager.Error("Fail to Convertible Type Settings.");
                number = (int)ConvertibleType.Int32;
            }
            var name = ((ConvertibleType)number).ToString();
            row.paramInfo[name] = row.paramInfo.TryGetValue(name, out var others) ? $"{others}, {prompt}" : prompt;
        }
    }

    static string[] Split(string list) => [.. list.Split(',')
        .Select(part => part.Replace('{', ' ').Replace('}', ' ').Trim())];
}
