using Rules.Model;

namespace Game.App;

/// <summary>Pages about the game, as its content names them.</summary>
public sealed class VezPathManager : MonoSingleton<VezPathManager>
{
    const string File = "Pages";

    Dictionary<string, string> m_pages = [];

    protected override void Init() => m_pages = JsonContent.Read<Dictionary<string, string>>(File);

    [ContentRule]
    static void LeadSomewhere(ContentReport report)
    {
        foreach (var (name, page) in JsonContent.Read<Dictionary<string, string>>(File))
            if (!page.Contains("://") && !Content.Exists<string>(page))
                report.Add(new Place(File + ".json", 1), $"{name}: there is no page {page}");
    }

    public string GetTermOfServiceUrl() => Localized("TermsOfService");
    public string GetPersonalInfoUrl() => Localized("PersonalInfo");
    public string GetOperationalPolicyUrl() => Localized("OperationPolicy");
    public string GetCrewUrl() => Localized("Crew");
    public string GetFaceBookHomeUrl() => m_pages.GetValueOrDefault("Community", "");

    /// <summary>Where the makers tell of maintenance; "" if they have no such page.</summary>
    public string GetNoticeUrl() => m_pages.GetValueOrDefault("Notice", "");

    /// <summary>Where players say what they think of the game; "" if that is nowhere.</summary>
    public string GetReviewUrl() => m_pages.GetValueOrDefault("Review", "");

    // The pages exist in Korean and in English.
    string Localized(string page) => m_pages.GetValueOrDefault(
        LocalizeSetting.CurrentLanguage == SystemLanguage.Korean ? page + ".Korean" : page, "");
}
