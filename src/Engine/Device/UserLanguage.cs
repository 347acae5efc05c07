namespace Engine.Device;

/// <summary>The language that the system speaks with its user.</summary>
public static class UserLanguage
{
    /// <summary>Two small letters; "" where the system doesn't tell its programs.</summary>
    public static string Code { get; } = Read("LC_ALL") ?? Read("LC_MESSAGES") ?? Read("LANG") ?? "";

    /// <summary>Of texts such as "ko_KR.UTF-8". "C" and the like name no language.</summary>
    static string? Read(string variable) =>
        Environment.GetEnvironmentVariable(variable) is { Length: >= 2 } text && char.IsAsciiLetterLower(text[0]) && char.IsAsciiLetterLower(text[1])
        && (text.Length == 2 || !char.IsAsciiLetter(text[2])) ? text[..2] : null;
}
