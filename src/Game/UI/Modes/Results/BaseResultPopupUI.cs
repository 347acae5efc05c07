using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// What a cleared stage has brought, step by step. A result asks the server when it is shown, hands the reply to
/// <see cref="Present"/>, and overrides the steps that it has. A click hurries them. The cell Result is its frame.
/// </summary>
public abstract class BaseResultPopupUI : UIPopup, IPointerClick
{
    const uint NewSkill = 250040013;
    const float LevelUpSeconds = 2.3f, CounterDelay = 0.1f, CounterSeconds = 0.5f, ButtonSeconds = 0.3f;

    [Content] protected ResultModule m_cResultViewer = new();
    [Content] protected TakeRewardModule m_cRewardViewer = new();
    [Content] protected Text? m_txtResult, m_txtExp, m_txtGold, m_txtTime;
    [Content] protected GameObject? m_timeObj, m_goldObj, m_expObj, m_expBuffIcon, m_goldBuffIcon;
    /// <summary>Says that the server has counted nothing.</summary>
    [Content] GameObject? m_goFailed;

    protected BaseContentsResult? m_resultData;
    protected bool m_isResultUIComplite;

    /// <summary>Seconds of play, as they were when it was shown.</summary>
    protected int m_iClearSec;

    /// <summary>The player wants to get on.</summary>
    protected bool IsHurried => m_cRewardViewer.IsHurried;

    /// <summary>How long gold takes to count up, and experience.</summary>
    protected virtual float GainSeconds => CounterSeconds;

    /// <summary>The request whose reply it waits for. If that fails, the way to the lobby opens.</summary>
    protected abstract MsgID ClearRequest { get; }

    protected override void OnShowPopup(object? obj)
    {
        m_iClearSec = VezTimeManager.Instance.RealPlayTimeInSecond;
        m_resultData = null;
        m_isResultUIComplite = false;
        GameObject?[] parts = [m_timeObj, m_goldObj, m_expObj, m_expBuffIcon, m_goldBuffIcon, m_goFailed];
        foreach (var part in parts)
            part.Show(false);
    }

    protected override void OnHidePopup()
    {
        m_cResultViewer.OnDispose();
        m_cRewardViewer.OnDispose();
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id != ClearRequest || m_resultData != null)
            return;
        m_goFailed.Show(true);
        m_cResultViewer.ShowOnlyLobby();
        m_isResultUIComplite = true;
    }

    public override void OnInputEscape()
    {
        if (m_isResultUIComplite)
            VezControllerManager.Instance.IngameEscapeEvent(GetPopupUIType());
    }

    public void OnPointerClick(PointerEvent e)
    {
        m_cRewardViewer.IsHurried = true;
        if (Screens.FindActivePopupUI(PopupUIType.LevelupEffectUI))
            Screens.HidePopupUI(PopupUIType.LevelupEffectUI);
    }

    // ---- The steps

    protected void Present(BaseContentsResult result)
    {
        m_resultData = result;
        result.SetBuffState();
        StartRoutine(PlayFrame());
    }

    IEnumerator PlayFrame()
    {
        m_isResultUIComplite = false;
        yield return LevelUpDirect();
        yield return StarDirect();
        yield return ResultInfoDirect();
        yield return SpecialRewardDirect();
        yield return RandomBoxDirect();
        yield return RewardDirect();
        yield return ButtonDirect();
        PostProcessDirecting();
        m_isResultUIComplite = true;
    }

    IEnumerator LevelUpDirect()
    {
        foreach (var level in NewLevels(m_resultData!).OfType<PCLevelInfo>())
        {
            LevelupEffectUI.Open(level);
            var end = Time.RealNow + LevelUpSeconds;
            while (Time.RealNow < end && Screens.FindActivePopupUI(PopupUIType.LevelupEffectUI))
                yield return Wait.Frame;
        }
    }

    /// <summary>With its last level, a hero begins the master's.</summary>
    static IEnumerable<PCLevelInfo?> NewLevels(BaseContentsResult result)
    {
        var levels = Tables.PCLevel;
        if (result.IsHeroLevelUp)
            yield return levels.GetPCLevelInfo(LevelType.CHARACTER, result.HeroLevel);
        if (result.IsHeroLevelUp ? result.HeroLevel == levels.GetMaxLv(LevelType.CHARACTER) : result.IsMasterLevelUp)
            yield return levels.GetPCLevelInfo(LevelType.MASTER, VezDataManager.User.MasterLevel);
    }

    protected virtual IEnumerator? StarDirect() => null;

    /// <summary>Time, gold and experience count up, one after the other.</summary>
    protected virtual IEnumerator ResultInfoDirect()
    {
        var result = m_resultData!;
        m_timeObj.Show(true);
        yield return UpdateCall(CounterSeconds, 0, m_iClearSec, SetTime);
        m_goldObj.Show(true);
        SetGold(0);
        if (result.AcquireGold > 0)
        {
            VezSoundManager.Instance.PlayUISound("Ui_InGame_Result_Coin");
            SetIsGoldBuffed(result.IsGoldBuffed);
            yield return UpdateCall(GainSeconds, 0, result.AcquireGold, SetGold);
        }
        m_expObj.Show(true);
        SetExp(0);
        if (result.AcquireExp > 0)
        {
            VezSoundManager.Instance.PlayUISound("Ui_InGame_Result_Levelgage");
            SetIsExpBuffed(result.IsExpBuffed);
            yield return UpdateCall(GainSeconds, 0, result.AcquireExp, SetExp);
        }
    }

    protected virtual IEnumerator? SpecialRewardDirect() => null;

    protected virtual IEnumerator? RandomBoxDirect() => null;

    protected virtual IEnumerator? RewardDirect() =>
        m_resultData!.RewardList.Count > 0 ? m_cRewardViewer.SetInfo(m_resultData.RewardList) : null;

    protected virtual IEnumerator ButtonDirect()
    {
        m_cResultViewer.OnEnter();
        m_cResultViewer.ActiveBtnMainQuest();
        m_cResultViewer.SetBtn_IsSeccess(true);
        OnButtonsShown();
        yield return Wait.Seconds(ButtonSeconds);
    }

    /// <summary>Here a result takes away the buttons that lead nowhere.</summary>
    protected virtual void OnButtonsShown() { }

    protected virtual void PostProcessDirecting() { }

    // ---- Counters

    /// <summary>Counts from one value to another, and ends exactly there.</summary>
    protected IEnumerator UpdateCall(float duration, float beforeValue, float value, Action<float> call)
    {
        call(beforeValue);
        for (var t = -CounterDelay / duration; t < 1 && !IsHurried; t += Time.UnscaledDelta / duration)
        {
            call(float.Lerp(beforeValue, value, Math.Max(0, t)));
            yield return Wait.Frame;
        }
        call(value);
    }

    protected void SetExp(float value) => m_txtExp?.Value = ((int)value).ToString("N0");

    protected void SetGold(float value) => m_txtGold?.Value = value.ToString("N0");

    protected void SetTime(float value) => m_txtTime?.Value = $"{(int)value / 60:00} : {(int)value % 60:00}";

    protected void SetIsExpBuffed(bool isBuffed) => SetIsBuffed(m_txtExp, m_expBuffIcon, isBuffed);

    protected void SetIsGoldBuffed(bool isBuffed) => SetIsBuffed(m_txtGold, m_goldBuffIcon, isBuffed);

    protected static void SetIsBuffed(Text? value, GameObject? mark, bool isBuffed)
    {
        value?.Color = isBuffed ? RewardItem.BuffedValueColor : Color.White;
        mark.Show(isBuffed);
    }

    /// <summary>The battle behind it loses its outlines, until its scene ends; only the hero keeps his.</summary>
    public static void BlurBattle()
    {
        if (VezCameraManager.Instance.MainHDROutput is not { } picture || !picture)
            return;
        picture.IsApplyBlur = true;
        picture.BlurGlowIntensity = 4.5f;
        if (picture.Enabled && !picture.GetBelow<HeroCamera>())
            new GameObject(nameof(HeroCamera), picture.Transform).Add<HeroCamera>();
    }

    public static void ShowOpenSkillPopup(uint skillId)
    {
        if (Tables.Skill.FindContext(skillId) is not { } skill)
            return;
        var name = TemplateExtension.GetText(skill.m_uNameStringTIDRef);
        MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(NewSkill, name), skill.m_szSkillIcon);
    }
}
