using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// A cleared stage of Zarn. While stages follow each other, it counts down to the next, and offers better gear
/// meanwhile.
/// </summary>
public sealed class ZarnResultPopupUI : BaseResultPopupUI
{
    const uint NoFurtherStage = 200020025, NoBox = 251030001;
    const float CounterSeconds = 0.5f, BoxSeconds = 1, OfferSeconds = 5;

    static readonly uint[] lessons = [16000, 18000, 20000, 22000, 24000, 26000];

    /// <summary>Seconds before each star, and then before its sound.</summary>
    static readonly (float Pause, float Sound)[] starBeats = [(0, 0), (0.2f, 0.1f), (0.3f, 0.2f)];

    [Content] TakeRewardModule m_cSpecialRewardViewer = new();
    [Content] ContinueCountDownUI m_cCountDown = new();
    [Content] DirectEquipModule m_directEquip = new();
    [Content] GameObject[] m_arrStars = [];
    [Content] GameObject m_hellPointObj, m_hellPointBuffIcon, m_goFinds, m_goNothingSpecial;
    [Content] Slider m_HellPointSlider;
    [Content] Text m_textHellPoint, m_txtRewardRandomBox;
    [Content] Image m_imageRandomBoxIcon;

    ZarnStageContext m_msc = null!;
    ZarnContentsResult m_zarnResultData = null!;

    ZarnInfo Stage => Tables.Zarn.FindContext(m_msc.uID, true)!;

    /// <summary>Nobody could answer in time any more below a second.</summary>
    bool CanShowEquipRecommendUI => !Now.IsConsecutivePlaying || m_cCountDown.RemainTime >= 1;

    protected override MsgID ClearRequest => MsgID.MsgClearZarn;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameZarnResultUI;

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        m_msc = Now.ZarnStageContext!;
        if (Now.ZarnResultContext is { IsClear: true } played)
        {
            m_iClearSec = played.PlaySec;
            Web?.ReqClearZarn(m_msc, played.PlaySec, played.SpecialClearInfoList);
        }
        BlurBattle();
    }

    protected override void OnHidePopup()
    {
        base.OnHidePopup();
        m_cSpecialRewardViewer.OnDispose();
    }

    public override void OnResClearZarn(ZarnContentsResult resultData)
    {
        m_zarnResultData = resultData;
        if (m_msc.IsConsecutivePlay)
            Now.AddToZarnRewardSummary([.. resultData.RewardList, .. resultData.ZarnSpecialReward]);
        Present(resultData);
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        base.OnRequestFailed(id, code);
        if (id == MsgID.MsgEquipItem)
            m_cCountDown.IsHeld = false;
        else if (id == MsgID.MsgStartZarn)
            m_cResultViewer.OnClickStopContinue();
    }

    // ---- The steps

    protected override IEnumerator StarDirect()
    {
        foreach (var (star, (pause, sound)) in m_arrStars.Zip(starBeats).Take(m_zarnResultData.GainStar))
        {
            yield return Wait.Seconds(IsHurried ? 0 : pause);
            StarEffect(star, sound);
        }
    }

    static void StarEffect(GameObject star, float delay)
    {
        star.SetActive(true);
        VezSoundManager.Instance.PlayUISound("UI_InGame_Result_Star", delay);
    }

    protected override IEnumerator ResultInfoDirect()
    {
        yield return base.ResultInfoDirect();
        var result = m_zarnResultData;
        m_hellPointObj.SetActive(true);
        SetHellpoint(result.CurHellpoint);
        if (result.AddHellpoint <= 0)
            yield break;
        SetIsHellPointBuffed(result.IsHellpointBuffed);
        yield return UpdateCall(CounterSeconds, 0, result.CurHellpoint, SetHellpoint);
    }

    void SetIsHellPointBuffed(bool isBuffed) => SetIsBuffed(m_textHellPoint, m_hellPointBuffIcon, isBuffed);

    void SetHellpoint(float value)
    {
        var need = ZarnLevelHellMode.NeedOf(Stage.m_eZarnCategory, Stage.m_eZarnLevel);
        m_textHellPoint.Value = value.ToString("N0");
        m_HellPointSlider.Value = ZarnLevelHellMode.Share(value, need);
    }

    protected override IEnumerator SpecialRewardDirect()
    {
        m_goFinds.SetActive(true);
        m_goNothingSpecial.SetActive(m_zarnResultData.ZarnSpecialReward.Count == 0);
        m_cSpecialRewardViewer.IsHurried = IsHurried;
        yield return m_cSpecialRewardViewer.SetInfo(m_zarnResultData.ZarnSpecialReward);
    }

    protected override IEnumerator RandomBoxDirect() => SetRewardRandomBox(m_zarnResultData.RewardOvrinBox);

    IEnumerator SetRewardRandomBox(OvrinCommon.OvrinBox? won)
    {
        var box = won != null ? Tables.OvrinBox.FindContext((uint)won.OvrinBoxID) : null;
        m_txtRewardRandomBox.SetText(box?.m_uNameStringTIDRef ?? NoBox);
        if (box == null)
            yield break;
        CommonUtil.SetIcon(box.m_szIcon, m_imageRandomBoxIcon);
        m_imageRandomBoxIcon.Show(true);
        VezSoundManager.Instance.PlayUISound("Ui_InGame_Result_Reward");
        var end = Time.Now + BoxSeconds;
        while (Time.Now < end && !IsHurried)
            yield return Wait.Frame;
    }

    void CheckIsNextAvailable()
    {
        if (Stage.Neighbour(1)?.IsAvailable() != true)
            m_cResultViewer.SetBtn_LastStage();
    }

    protected override void OnButtonsShown()
    {
        CheckIsNextAvailable();
        foreach (var lesson in lessons)
            if (Tutorials.CheckStartTutorial(lesson, TutoTermsType.STAGE_CLEAR, MyHero.GetZarnClearCount().ToString())
                && Now.IsConsecutivePlaying)
                m_cResultViewer.OnClickStopContinue(); // the lesson waits in the lobby
    }

    // ---- Stages that follow each other

    protected override void PostProcessDirecting()
    {
        if (!Now.IsConsecutivePlaying)
            return;
        if (!CheckContinuePlay())
        {
            m_cResultViewer.OnClickStopContinue();
            return;
        }
        StartRoutine(m_cCountDown.Count());
        StartRoutine(ProcessDirectEquipPopup());
    }

    /// <summary>Says why, if it can't go on.</summary>
    bool CheckContinuePlay()
    {
        if (ZarnFunction.GetContinueStageInfo(Stage) is not { } next)
        {
            MessagePopupExtension.ConfirmDlg(NoFurtherStage);
            return false;
        }
        if (next.IsHell())
        {
            if (Refuse.If(!next.CheckHellPoint(), Texts.NoHellPoints))
                return false;
        }
        else if (!next.CheckStamina())
        {
            MessagePopupExtension.ConfirmDlg(Texts.NoStaminaSeeShop, OnClickEventToShop, null);
            return false;
        }
        return !Refuse.Room(RewardType.NONE, ZarnRules.RoomNeeded);
    }

    static void OnClickEventToShop() => Bus?.EndStage(LobbyModeType.MODE_SHOP);

    IEnumerator ProcessDirectEquipPopup()
    {
        var gear = m_zarnResultData.RewardList.Concat(m_zarnResultData.ZarnSpecialReward)
            .Where(reward => reward is { SavedType: RewardType.ITEMEQUIP, ServerIdx: >= 0 });
        var better = MyHero.GetPrimeItems(gear.Select(reward => reward.ServerIdx));
        if (better.Count > 0)
            m_cCountDown.RemainTime += OfferSeconds;
        foreach (var item in better.Values.TakeWhile(_ => CanShowEquipRecommendUI))
        {
            while (m_cCountDown.IsHeld)
                yield return Wait.Frame;
            m_directEquip.OnEnter(item, OnUIClickEquipRecommended);
            while (m_directEquip.IsModuleActive && CanShowEquipRecommendUI)
                yield return Wait.Frame;
        }
        m_directEquip.OnDispose();
    }

    void OnUIClickEquipRecommended(long itemIdx)
    {
        m_directEquip.OnDispose();
        m_cCountDown.IsHeld = true;
        Web?.ReqEquipItem([itemIdx], true, MyHero.SelectPresetId);
    }

    public override void OnEquipUpdate(List<long> listItemIdx)
    {
        MyHero.RefreshStatusInfo();
        m_cCountDown.IsHeld = false;
    }
}
