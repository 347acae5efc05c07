namespace Rules.Model;

/// <summary>The languages of texts and voices, as the player chose them on this device.</summary>
public static partial class LocalizeSetting
{
    /// <summary>For each <see cref="SystemLanguage"/> the code of its language and country.</summary>
    static readonly string[] codes =
    [
        "af-ZA", "ar-SA", "eu-ES", "be-BY", "bg-BG", "ca-ES", "zh-CN", "cs-CZ", "da-DK", "nl-NL", "en-US",
        "et-EE", "fo-FO", "fi-FI", "fr-FR", "de-DE", "el-GR", "he-IL", "hu-HU", "is-IS", "id-ID", "it-IT",
        "ja-JP", "ko-KR", "lv-LV", "lt-LT", "nb-NO", "pl-PL", "pt-PT", "ro-RO", "ru-RU", "", "sk-SK",
        "sl-SI", "es-ES", "sv-SE", "th-TH", "tr-TR", "uk-UA", "vi-VN", "zh-CN", "zh-TW", "",
    ];

    /// <summary>What languages call themselves.</summary>
    static readonly Dictionary<SystemLanguage, string> names = new()
    {
        [SystemLanguage.Chinese] = "中文",
        [SystemLanguage.English] = "English",
        [SystemLanguage.French] = "Français",
        [SystemLanguage.German] = "Deutsch",
        [SystemLanguage.Japanese] = "日本語",
        [SystemLanguage.Korean] = "한국어",
        [SystemLanguage.Portuguese] = "Português",
        [SystemLanguage.Thai] = "ภาษาไทย",
        [SystemLanguage.Vietnamese] = "Tiếng Việt",
        [SystemLanguage.ChineseSimplified] = "中文 (简体)",
        [SystemLanguage.ChineseTraditional] = "中文 (繁體)",
    };

    /// <summary>The languages that all texts exist in.</summary>
    public static IReadOnlyList<SystemLanguage> SupportedLanguage { get; } = [SystemLanguage.Korean, SystemLanguage.English];

    public static SystemLanguage CurrentLanguage => Kept(GameOptionType.Language) ?? GetDefaultLanguage();

    /// <summary>The language until the player chooses: that of the device if there are texts in it, else English.</summary>
    public static SystemLanguage GetDefaultLanguage() =>
        SupportedLanguage.FirstOrDefault(lang => GetISOLanguageCode(lang) == ThisDevice.Language, SystemLanguage.English);

    public static string CurrentLanguageName => GetLanguageName(CurrentLanguage);

    public static SystemLanguage CurrentVoiceLanguage =>
        Kept(GameOptionType.VoiceLanguage) ?? GetDefaultVoiceLanguage();

    public static IReadOnlyList<SystemLanguage> SupportedVoice { get; } = [SystemLanguage.English];

    public static SystemLanguage GetDefaultVoiceLanguage() =>
        IsSupportedVoice(CurrentLanguage) ? CurrentLanguage : SystemLanguage.English;

    public static bool IsSupportedLanguage(SystemLanguage lang) => SupportedLanguage.Contains(lang);

    /// <summary>Whether there are voices for those who read that language.</summary>
    public static bool IsSupportedVoice(SystemLanguage lang) => SupportedVoice.Contains(lang);

    /// <summary>Shows in what is read from now on. False if there are no texts in it.</summary>
    public static bool SetLanguage(SystemLanguage lang) =>
        IsSupportedLanguage(lang) && Keep(GameOptionType.Language, lang);

    /// <summary>False if there are no voices in it.</summary>
    public static bool SetVoiceLanguage(SystemLanguage lang) =>
        IsSupportedVoice(lang) && Keep(GameOptionType.VoiceLanguage, lang);

    static SystemLanguage? Kept(GameOptionType option) =>
        Preferences.Has(option.ToString()) ? (SystemLanguage)Preferences.GetInt(option.ToString()) : null;

    static bool Keep(GameOptionType option, SystemLanguage lang)
    {
        Preferences.Set(option.ToString(), (int)lang);
        Preferences.Save();
        return true;
    }

    /// <summary>What a language calls itself, or else what it is called in English.</summary>
    public static string GetLanguageName(SystemLanguage lang) =>
        Code(lang) == "" ? "" : names.GetValueOrDefault(lang) ?? lang.ToString();

    /// <summary>What the language of a code such as "ko" or "ko-KR" calls itself; empty for a code that nobody knows.</summary>
    public static string GetLanguageName(string languageCode)
    {
        var found = languageCode.Length == 2
            ? Array.FindIndex(codes, code => code.StartsWith(languageCode, StringComparison.Ordinal))
            : Array.IndexOf(codes, languageCode);
        return GetLanguageName((SystemLanguage)found);
    }

    /// <summary>Two letters, or "" for none.</summary>
    public static string GetISOLanguageCode(SystemLanguage lang) => Code(lang) is { Length: > 0 } code ? code[..2] : "";

    /// <summary>Two capital letters, or "" for none.</summary>
    public static string GetISOCountryCode(SystemLanguage lang) => Code(lang) is { Length: > 0 } code ? code[^2..] : "";

    static string Code(SystemLanguage lang) => codes.ElementAtOrDefault((int)lang) ?? "";
}
