namespace Game.Model;

/// <summary>The languages of texts and voices.</summary>
public static class LocalizeSetting
{
    public static SystemLanguage CurrentLanguage => SystemLanguage.Unknown;
}
