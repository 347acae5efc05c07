using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>How the game looks and sounds. All of it is kept on this device, and counts at once.</summary>
public sealed partial class GameOptionPlay : GenericUIModule
{
    readonly record struct Switch(Toggle Toggle, bool IsOn, Action<bool> Keep);

    readonly record struct Volume(
        Slider Slider, ExtendedButton Minus, ExtendedButton Plus, float Value, Action<float> Keep);

    const float VolumeStep = 0.1f;

    /// <summary>One for each <see cref="GraphicOptionValue"/>, in its order.</summary>
    [Content] List<Toggle> m_liGraphicToggle = [];

    [Content] Slider m_sldBGMSound, m_sldFxSound;
    [Content] ExtendedButton m_btnBGMSound_Plus, m_btnBGMSound_Minus, m_btnFxSound_Plus, m_btnFxSound_Minus;

    /// <summary>Only where there are voices.</summary>
    [Content] GameObject m_InGameVoicePanel;

    /// <summary>For what only phones do.</summary>
    [Content] List<GameObject> m_liPhoneRow = [];

    /// <summary>For what only a desktop has.</summary>
    [Content] List<GameObject> m_liDesktopRow = [];

    [Content] Toggle m_tglFullScreen;

    [Content] Toggle m_tglInGameVoice, m_tglVibration, m_tglBlurEffect, m_tglPush, m_tglPush_Night;

    static GameOptionData Option => VezDataManager.Option;

    Switch[] Switches =>
    [
        new(m_tglFullScreen, Screen.IsFull, static isOn => Screen.IsFull = isOn),
        new(m_tglInGameVoice, Option.PlayVoice, static isOn => Option.PlayVoice = isOn),
        new(m_tglVibration, Option.Vibrates == GameOptionValue.On,
            static isOn => Option.Vibrates = isOn ? GameOptionValue.On : GameOptionValue.Off),
        new(m_tglBlurEffect, Option.BlurEffect == GameOptionValue.On, static isOn =>
        {
            Option.BlurEffect = isOn ? GameOptionValue.On : GameOptionValue.Off;
            VezRendererManager.Instance.RefreshEnvironment();
        }),
        new(m_tglPush, Option.DayTimePushAllow, static isOn =>
        {
            Option.DayTimePushAllow = isOn;
            VezAndroidManager.Instance.SetDayTimePushState(isOn);
            WithdrawPush(isOn);
        }),
        new(m_tglPush_Night, Option.NightPushAllow, static isOn =>
        {
            Option.NightPushAllow = isOn;
            VezAndroidManager.Instance.SetNightTimePushState(isOn);
            WithdrawPush(isOn);
        }),
    ];

    Volume[] Volumes =>
    [
        new(m_sldBGMSound, m_btnBGMSound_Minus, m_btnBGMSound_Plus, Option.BgmVolume, static volume =>
        {
            Option.BgmVolume = volume;
            VezSoundManager.Instance.SetBgmVolume(volume);
        }),
        new(m_sldFxSound, m_btnFxSound_Minus, m_btnFxSound_Plus, Option.FxVolume, static volume =>
        {
            Option.FxVolume = volume;
            VezSoundManager.Instance.SetFxVolume(volume);
        }),
    ];

    public void ShowOption()
    {
        DisConnectEventListener();
        ActivateModule(true);
        m_InGameVoicePanel.SetActive(CheckVoiceDownloadAvailable() == 0);
        foreach (var row in m_liPhoneRow)
            row.SetActive(IPlatformServices.Current.AreThere);
        foreach (var row in m_liDesktopRow)
            row.SetActive(!IPlatformServices.Current.AreThere);
        for (var i = 0; i < m_liGraphicToggle.Count; i++)
            m_liGraphicToggle[i].IsOn = i == (int)Option.GameGraphic;
        foreach (var volume in Volumes)
            volume.Slider.Value = volume.Value;
        foreach (var one in Switches)
            one.Toggle.IsOn = one.IsOn;
        ConnectEventListener();
        InitLanguage();
    }

    /// <summary>It has a key, too.</summary>
    public void ShowFullScreen() => m_tglFullScreen.IsOn = Screen.IsFull;

    public void HideOption()
    {
        DisConnectEventListener();
        ActivateModule(false);
    }

    protected override void ConnectEventListener()
    {
        foreach (var toggle in m_liGraphicToggle)
            toggle.Changed.Add(ChangeOption);
        foreach (var (slider, minus, plus, _, keep) in Volumes)
        {
            slider.Changed.Add(keep);
            minus.AddListener(() => slider.Value -= VolumeStep);
            plus.AddListener(() => slider.Value += VolumeStep);
        }
        foreach (var one in Switches)
            one.Toggle.Changed.Add(one.Keep);
    }

    protected override void DisConnectEventListener()
    {
        foreach (var toggle in m_liGraphicToggle)
            toggle.Changed.Clear();
        foreach (var (slider, minus, plus, _, _) in Volumes)
        {
            slider.Changed.Clear();
            minus.RemoveAllListener();
            plus.RemoveAllListener();
        }
        foreach (var one in Switches)
            one.Toggle.Changed.Clear();
    }

    void ChangeOption(bool check)
    {
        var level = (GraphicOptionValue)m_liGraphicToggle.FindIndex(static toggle => toggle.IsOn);
        if (!check || level == Option.GameGraphic)
            return;
        Option.GameGraphic = level;
        VezGameSystem.GameOption?.ApplayGraphicsOption(level);
    }

    /// <summary>What has been announced and isn't wanted any more is withdrawn.</summary>
    static void WithdrawPush(bool isWanted)
    {
        if (!isWanted)
            VezGameServicesManager.Instance.RefreshLocalPush();
    }
}
