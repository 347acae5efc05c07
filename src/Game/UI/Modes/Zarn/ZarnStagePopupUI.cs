using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Inventory;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A stage of Zarn before it is played: once, again and again, or with those that follow it.</summary>
public sealed class ZarnStagePopupUI : UIPopup
{
    const uint ForWinning = 251010024, ForTime = 251010025;
    const uint NoHellPoints = 251010011, NeedsAllStars = 200020019;

    [Content] Text m_labelTitle, m_labelName, m_txtTask;
    [Content] Text m_textGoldRewardValue, m_textExpRewardValue, m_textNeedStamina, m_textNeedHellPoint;
    [Content] Image m_imgDungeon;
    [Content] GameObject m_goHell, m_goTask;
    [Content] RecommendModule m_recommendModule = new();
    [Content] List<Image> m_listStars = [];
    [Content] List<Text> m_listDescripts = [];
    [Content] List<RewardItem> m_listRewardSlotItems = [];
    [Content] ExtendedButton m_buttonPlay, m_buttonHellPlay, m_buttonAutoReplay;

    // The reward for coming back.
    [Content] GameObject m_RepeatRewardObejct, m_btnRepeatRewardReceive, m_btnRepeatRewardProceeding;
    [Content] RewardItem m_RewardItem;
    [Content] Text m_txtRepeatRewardCount;
    [Content] Slider m_RepeatRewardSlider;

    ZarnInfo m_zarnInfo = null!;

    int StarCount => ZarnLevelSlotItem.StarsOf(m_zarnInfo);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnStagePopupUI;

    public static void Open(ZarnInfo stage) => Bus?.ShowPopupUI(PopupUIType.LobbyZarnStagePopupUI, stage);

    protected override void OnShowPopup(object? obj)
    {
        var stage = (ZarnInfo)obj!;
        var level = GameData.GetZarnLevelText(stage.m_eZarnLevel);
        m_zarnInfo = stage;
        ShowTitle(Texts.Zarn);
        m_labelTitle.SetTextFormat(stage.IsHell() ? Texts.HellStage : Texts.ZarnStage, level, stage.m_iLevel);
        m_labelName.SetText(stage.m_uNameStringTIDRef);
        CommonUtil.SetIcon($"UI/Zarn/Dungeon_{(int)stage.m_eZarnCategory + 1}", m_imgDungeon);
        m_goHell.SetActive(stage.IsHell());
        m_txtTask.Value = stage.OwnWay() is { } way
            ? StageTask.Of(way.m_szIngamePrefab, stage.m_eModeType, stage.m_iTimeLimit)!.Words
            : "";
        m_goTask.SetActive(m_txtTask.Value != "");
        SetStars();
        m_textGoldRewardValue.Value = CommonUtil.Amount(stage.m_iGold);
        m_textExpRewardValue.Value = CommonUtil.Amount(stage.m_iExp);
        var rewards = Tables.RewardInfo.GetRewardInfos(stage.m_uRewardInfoTIDRef);
        RewardItem.Fill(m_listRewardSlotItems, [.. rewards.Select(row => new RewardInfo(row, 0))]);
        SetButtonState();
        OnRefreshBadge();
    }

    protected override void OnHidePopup() => Bus?.OnRefreshBadge();

    void SetStars()
    {
        string[] conditions =
            [TemplateExtension.GetText(ForWinning), Within(m_zarnInfo.m_iStarValue1), Within(m_zarnInfo.m_iStarValue2)];
        foreach (var (i, (star, label, condition)) in m_listStars.Zip(m_listDescripts, conditions).Index())
        {
            star.Show(i < StarCount);
            label.Value = condition;
        }

        static string Within(int seconds) => TemplateExtension.GetTextFormat(ForTime, seconds / 60, seconds % 60);
    }

    void SetButtonState()
    {
        m_buttonPlay.SetActive(!m_zarnInfo.IsHell());
        m_buttonHellPlay.SetActive(m_zarnInfo.IsHell());
        m_textNeedStamina.Value = $"{-m_zarnInfo.m_iConsumeStamina}";
        m_textNeedHellPoint.Value = $"{-m_zarnInfo.m_iHellOpenPoint}";
        m_buttonAutoReplay.SetGrayedOut(StarCount < ZarnRules.MostStars);
    }

    public override void OnRefreshBadge()
    {
        m_recommendModule.SetInfo(m_zarnInfo.m_iOfferPower);
        SetRepeatReward(m_zarnInfo);
    }

    /// <summary>Another preset was put on.</summary>
    public override void OnShowChangeWarPoint() => m_recommendModule.OnChangeWarPoint();

    void SetRepeatReward(ZarnInfo stage)
    {
        m_RepeatRewardObejct.SetActive(stage.m_eRepeatRewardType != RewardType.NONE);
        if (stage.m_eRepeatRewardType == RewardType.NONE)
            return;
        var count = MyHero.GetZarnRewardQuest(stage).currentValue;
        var need = stage.m_iRepeatNeedValue;
        m_RewardItem.SetInfo(new(stage.m_eRepeatRewardType, stage.m_uRepeatRewardTIDRef, stage.m_iRepeatRewardValue), true);
        m_txtRepeatRewardCount.Value = $"{count}/{need}";
        m_RepeatRewardSlider.Value = ZarnLevelHellMode.Share(count, need);
        m_btnRepeatRewardReceive.SetActive(count >= need);
        m_btnRepeatRewardProceeding.SetActive(count < need);
    }

    public void OnClickRewardReceive() =>
        Web?.ReqZarnGetFirstAndRepeadReward(m_zarnInfo, ZarnFirstAndRepeatReward.Repeat);

    public void OnUIClickPreset() => Screens.ShowSubPopupUI<PresetViewer>(PopupUIType.LobbyPresetViewer, null);

    // ---- Starting

    public void OnUIClickPlay()
    {
        if (Refuse.Room(RewardType.ITEMEQUIP, ZarnRules.RoomNeeded)
            || Refuse.Room(RewardType.ITEMRUNE, ZarnRules.RoomNeeded)
            || !CheckNeedPoint())
            return;
        Now.CancelConsecutivePlay();
        Web?.ReqStartZarn(m_zarnInfo.m_uID);
    }

    public void OnUIClickAutoReplay()
    {
        if (StarCount < ZarnRules.MostStars)
            MessagePopupExtension.SystemDlg(NeedsAllStars, 2);
        else
            PlayOn(ConsecutiveModeType.Repeat);
    }

    public void OnUIClickSequentialPlay() => PlayOn(ConsecutiveModeType.Sequence);

    void PlayOn(ConsecutiveModeType mode)
    {
        if (Refuse.Room(RewardType.NONE, ZarnRules.RoomNeeded) || !CheckNeedPoint())
            return;
        var knowsSkills = MyHero.level >= AutoButtonUI.LevelOfSkillMode;
        Now.BeginConsecutivePlay(mode, knowsSkills ? eAutoMode.Mode_Skill : eAutoMode.Mode_Auto);
        Web?.ReqStartZarn(m_zarnInfo.m_uID);
    }

    bool CheckNeedPoint()
    {
        if (m_zarnInfo.IsHell())
            return !Refuse.Briefly(!m_zarnInfo.CheckHellPoint(), NoHellPoints);
        if (!m_zarnInfo.CheckStamina())
            MessagePopupExtension.ConfirmDlg(Texts.NoStaminaSeeShop, static () => Deal.OpenShop(ShopTapType.STAMINA_TAP), null);
        return m_zarnInfo.CheckStamina();
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgStartZarn)
            Now.CancelConsecutivePlay();
    }

    public override void OnResStartZarn(ZarnStageContext context)
    {
        Now.SetGamePlayInfo(ContentType.ZARN, context);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, context.uMapID);
    }
}
