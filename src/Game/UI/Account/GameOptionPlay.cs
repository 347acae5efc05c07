/*
 * Shows the options of this device as toggles and sliders. Connect fills them from the shared
 * VezDataManager.Option, and the handlers write changes back there and tell the sound, graphics or
 * push service where one is concerned. ConnectEventListener and DisConnectEventListener must be
 * called in turn, or handlers pile up. A change of language is not applied at once: it asks first,
 * then restarts the game, or sets the toggles back if the player declines.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>How the game looks and sounds on this device. Whatever is touched counts at once.</summary>
[Record]
public sealed class GameOptionPlay : BaseUIModule
{
    const uint ChangeLanguage = 203050017;
    const float VolumeStep = 0.1f;

    /// <summary>One for each quality, the lowest first.</summary>
    public List<Toggle> m_liGraphicToggle = [];

    public Slider m_sldBGMSound, m_sldFxSound;
    public Toggle m_tglInGameVoice, m_tglVibration, m_tglBlurEffect, m_tglPush, m_tglPush_Night;

    /// <summary>One for each language, in the order of <see cref="LocalizeSetting.SupportedLanguage"/>.</summary>
    public List<Toggle> m_languageItems = [];

    static GameOptionData Option => VezDataManager.Option;

    protected override void Connect()
    {
        // The place in the list is the value of the enum: the toggle at index 2 stands for
        // (GraphicOptionValue)2, so a new order in the list changes what is stored.
        for (var i = 0; i < m_liGraphicToggle.Count; i++)
            m_liGraphicToggle[i].IsOn = i == (int)Option.GameGraphic;
        (m_sldBGMSound.Value, m_sldFxSound.Value) = (Option.BgmVolume, Option.FxVolume);
        m_tglInGameVoice.IsOn = Option.PlayVoice;
        m_tglVibration.IsOn = Option.Vibrates == GameOptionValue.On;
        m_tglBlurEffect.IsOn = Option.BlurEffect == GameOptionValue.On;
        (m_tglPush.IsOn, m_tglPush_Night.IsOn) = (Option.DayTimePushAllow, Option.NightPushAllow);
        ShowLanguage();
    }

    void ShowLanguage()
    {
        // Toggle and language are matched by index, so there must not be more toggles than
        // supported languages. This also runs when the player declines a new language, to bring
        // the old choice back.
        for (var i = 0; i < m_languageItems.Count; i++)
            m_languageItems[i].IsOn = LocalizeSetting.SupportedLanguage[i] == LocalizeSetting.CurrentLanguage;
    }

    protected override void ConnectEventListener()
    {
        foreach (var quality in m_liGraphicToggle)
            quality.Changed.Add(ChangeOption);
        m_sldBGMSound.Changed.Add(ChangeBgmVolume);
        m_sldFxSound.Changed.Add(ChangeFxVolume);
        m_tglInGameVoice.Changed.Add(ChangeVoice);
        m_tglVibration.Changed.Add(ChangeVibration);
        m_tglBlurEffect.Changed.Add(ChangeBlurEffect);
        m_tglPush.Changed.Add(ChangePush);
        m_tglPush_Night.Changed.Add(ChangePushAtNight);
        foreach (var language in m_languageItems)
            language.Changed.Add(OnUIClickLanguageItem);
    }

    protected override void DisConnectEventListener()
    {
        // Empties the whole event of each control, so a listener added from elsewhere would go as
        // well.
        foreach (var toggle in (IEnumerable<Toggle>)[.. m_liGraphicToggle, .. m_languageItems, m_tglInGameVoice, m_tglVibration, m_tglBlurEffect, m_tglPush, m_tglPush_Night])
            toggle.Changed.Clear();
        m_sldBGMSound.Changed.Clear();
        m_sldFxSound.Changed.Clear();
    }

    void ChangeOption(bool isOn)
    {
        // The quality is the index of the first toggle that is on. Calls for a toggle going off
        // are dropped, and so is a level that is already stored, so filling the toggles from the
        // options does not apply the graphics again.
        var level = (GraphicOptionValue)m_liGraphicToggle.FindIndex(toggle => toggle.IsOn);
        if (!isOn || level == Option.GameGraphic)
            return;
        Option.GameGraphic = level;
        VezGameSystem.GameOption?.ApplayGraphicsOption(level);
    }

    // ---- Sound

    static void ChangeBgmVolume(float volume)
    {
        Option.BgmVolume = volume;
        VezSoundManager.Instance.SetBgmVolume(volume);
    }

    static void ChangeFxVolume(float volume)
    {
        Option.FxVolume = volume;
        VezSoundManager.Instance.SetFxVolume(volume);
    }

    /// <summary>
    /// Only moves the slider, for example from 0.5 to 0.6. Storing and applying the volume is left
    /// to ChangeBgmVolume, which listens to it.
    /// </summary>
    public void OnClickBgmSound(bool isLouder) => m_sldBGMSound.Value += isLouder ? VolumeStep : -VolumeStep;

    public void OnClickFxSound(bool isLouder) => m_sldFxSound.Value += isLouder ? VolumeStep : -VolumeStep;

    static void ChangeVoice(bool isOn) => Option.PlayVoice = isOn;

    static void ChangeVibration(bool isOn) => Option.Vibrates = isOn ? GameOptionValue.On : GameOptionValue.Off;

    static void ChangeBlurEffect(bool isOn)
    {
        // Stored before the refresh, which is not given the new value.
        Option.BlurEffect = isOn ? GameOptionValue.On : GameOptionValue.Off;
        VezRendererManager.Instance.RefreshEnvironment();
    }

    // ---- Messages while the game does not run

    static void ChangePush(bool isOn)
    {
        // Switching on is only stored; switching off also refreshes the local messages, after the
        // new value is in place.
        Option.DayTimePushAllow = isOn;
        if (!isOn)
            VezGameServicesManager.Instance.RefreshLocalPush();
    }

    static void ChangePushAtNight(bool isOn)
    {
        Option.NightPushAllow = isOn;
        if (!isOn)
            VezGameServicesManager.Instance.RefreshLocalPush();
    }

    // ---- Language

    /// <summary>All texts are read anew, so the game begins again.</summary>
    void OnUIClickLanguageItem(bool isOn)
    {
        var chosen = m_languageItems.FindIndex(toggle => toggle.IsOn);
        // The language in use is let through without a question. ShowLanguage relies on this when
        // it switches the old toggle on again.
        if (!isOn || chosen < 0 || LocalizeSetting.SupportedLanguage[chosen] == LocalizeSetting.CurrentLanguage)
            return;
        // On a yes the language is set before the restart, so that the texts are read in it. On a
        // no ShowLanguage undoes the toggles, as nothing was stored yet.
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetText(ChangeLanguage), () =>
        {
            LocalizeSetting.SetLanguage(LocalizeSetting.SupportedLanguage[chosen]);
            VezGameSystem.Instance.RestartGame();
        }, ShowLanguage);
    }
}
