using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

// The languages of texts and voices. Another one begins with the title.
partial class GameOptionPlay
{
    /// <summary>A language that can be clicked.</summary>
    public sealed class LanguageListItem(GameObject row)
    {
        readonly ExtendedButton m_btnLanguage = row.Get<ExtendedButton>()!;
        readonly Text m_textName = row.GetBelow<Text>(inactive: true)!;

        public void Bind(SystemLanguage language, Action<SystemLanguage> onClick)
        {
            row.SetActive(true);
            m_textName.Value = LocalizeSetting.GetLanguageName(language);
            m_btnLanguage.RemoveAllListener();
            m_btnLanguage.AddListener(() => onClick(language));
        }
    }

    const uint RestartForLanguage = 203050017, DownloadVoices = 203050021;
    const double Megabyte = 1024 * 1024;

    [Content] GameObject m_currentLanguage;

    /// <summary>
    /// Stands in place of the current language while it is open. Its last row is copied as often as need be.
    /// </summary>
    [Content] ScrollView m_scrollLanguageItems;

    /// <summary>They give way to the languages.</summary>
    [Content] GameObject m_keys;

    /// <summary>Offers voices that have not been fetched.</summary>
    [Content] GameObject m_voiceDownloadPanel;
    [Content] ExtendedButton m_btnVoiceDownload;

    void InitLanguage()
    {
        new LanguageListItem(m_currentLanguage).Bind(LocalizeSetting.CurrentLanguage, OnUIClickLanguageSelect);
        var rows = m_scrollLanguageItems.Content;
        while (rows.ChildCount < LocalizeSetting.SupportedLanguage.Count)
            EngineObject.Instantiate(rows.GetChild(rows.ChildCount - 1).GameObject, rows);
        ShowLanguageScroll(false);
        m_voiceDownloadPanel.SetActive(CheckVoiceDownloadAvailable() > 0);
        m_btnVoiceDownload.RemoveAllListener();
        m_btnVoiceDownload.AddListener(OnUIClickVoiceDownload);
    }

    /// <summary>The current language comes first.</summary>
    void ShowLanguageScroll(bool show)
    {
        m_currentLanguage.SetActive(!show);
        m_scrollLanguageItems.GameObject.SetActive(show);
        m_keys.SetActive(!show && !IPlatformServices.Current.AreThere);
        SystemLanguage[] languages = [.. LocalizeSetting.SupportedLanguage
            .OrderBy(l => l != LocalizeSetting.CurrentLanguage)
            .ThenBy(l => l)];
        var rows = m_scrollLanguageItems.Content;
        for (var i = 0; i < rows.ChildCount; i++)
            if (i < languages.Length)
                new LanguageListItem(rows.GetChild(i).GameObject).Bind(languages[i], OnUIClickLanguageItem);
            else
                rows.GetChild(i).GameObject.SetActive(false);
    }

    void OnUIClickLanguageSelect(SystemLanguage current)
    {
        if (LocalizeSetting.SupportedLanguage.Any(language => language != current))
            ShowLanguageScroll(true);
    }

    void OnUIClickLanguageItem(SystemLanguage language)
    {
        if (language == LocalizeSetting.CurrentLanguage)
            ShowLanguageScroll(false);
        else
            MessagePopupExtension.ConfirmDlg(
                RestartForLanguage, () => SelectLanguage(language), () => ShowLanguageScroll(false));
    }

    static void SelectLanguage(SystemLanguage language)
    {
        if (LocalizeSetting.SetLanguage(language))
            VezGameSystem.Instance.RestartGame();
    }

    /// <summary>Bytes to fetch before there are voices; below 0 if there are none at all.</summary>
    static long CheckVoiceDownloadAvailable() =>
        Option.UseVoiceAsset == GameOptionValue2.On
            ? 0
            : VezAssetBundleManager.IsBundleNeedDownload(SplashScene.VoiceBundle);

    void OnUIClickVoiceDownload()
    {
        var size = Math.Ceiling(CheckVoiceDownloadAvailable() / Megabyte);
        MessagePopupExtension.ConfirmDlg(
            TemplateExtension.GetTextFormat(DownloadVoices, size), ConfirmVoiceDownload, null);
    }

    /// <summary>The title fetches them.</summary>
    static void ConfirmVoiceDownload()
    {
        Option.UseVoiceAsset = GameOptionValue2.On;
        VezGameSystem.Instance.RestartGame();
    }
}
