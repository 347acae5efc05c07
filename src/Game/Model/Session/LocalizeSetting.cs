namespace Game.Model;

/// <summary>The languages of texts and voices.</summary>
public static class LocalizeSetting
{
    public static SystemLanguage CurrentLanguage => SystemLanguage.Unknown;

    /// <summary>What a language calls itself, by its code ("ko" or "ko-KR"); empty for a code that nobody knows.</summary>
    public static string GetLanguageName(string languageCode) => languageCode switch
    {
        "ko" or "ko-KR" => "한국어",
        "en" or "en-US" => "English",
        _ => "",
    };
}
