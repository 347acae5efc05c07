using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;

namespace Game.UI.Contents;

/// <summary>A stage of the reverse story, and its start. No server hears of that.</summary>
public sealed class ReverseStoryInfoPopupUI : UIPopup
{
    const uint TooTired = 250050013;

    [Content] RecommendModule m_cRecommandModule = new();
    [Content] List<RewardItem> m_listFixReward = [], m_listRandomReward = [];
    [Content] Text m_txtTitle, m_txtStoryInfo, m_txtHiddenInfo, m_txtGold, m_txtExp, m_txtRepeatCountValue;
    [Content] ExtendedButton m_btnRepeat;
    ReverseStoryInfo? m_cReverseInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyReverseStoryInfoUI;

    protected override void OnShowPopup(object? obj)
    {
        if ((m_cReverseInfo = obj as ReverseStoryInfo) is not { } stage)
            return;
        m_strPopupName = TemplateExtension.GetTextFormat(ReverseStoryPopupUI.ChapterName, (int)stage.m_eChapter);
        m_cRecommandModule.SetInfo(stage.m_iOfferPower);
        RewardItem.Fill(m_listFixReward, ReverseStoryStageItem.FixedRewards(stage));
        RewardItem.Fill(m_listRandomReward, [.. VezTemplateManager.RewardInfo.GetRewardGroup(stage.m_uRandomRewardTIDRef).Select(row => new RewardInfo(row, 0))]);
        m_btnRepeat.SetPrice(MoneyType.STAMINA, stage.m_iConsumeStamina);
        m_txtTitle.Value = $"{TemplateExtension.GetText(stage.m_uStageNumStringTIDRef)} {TemplateExtension.GetText(stage.m_uStageNameStringTIDRef)}";
        m_txtStoryInfo.Value = TemplateExtension.GetText(stage.m_uStageDescStringTIDRef);
        m_txtHiddenInfo.Value = stage.m_eStageType == ReverseStoryStageType.REVERSE_HIDDEN ? TemplateExtension.GetText(stage.m_uHiddenMissionStringTIDRef) : "";
        (m_txtGold.Value, m_txtExp.Value) = (stage.m_iGold.ToString(), stage.m_iExp.ToString());
        m_txtRepeatCountValue.Value = TemplateExtension.GetTextFormat(ReverseStoryStageItem.Count, "00", stage.m_iLimitCount);
    }

    /// <summary>For both buttons: stages of the reverse story never follow each other.</summary>
    public void OnClickStart()
    {
        if (m_cReverseInfo is not { } stage || Refuse.Room(RewardType.ITEMEQUIP) || Refuse.Room(RewardType.ITEMRUNE)
            || Refuse.Briefly(VezDataManager.Hero.stamina < stage.m_iConsumeStamina, TooTired))
            return;
        VezDataManager.GameData.SetGamePlayInfo(ContentType.REVERSE_STORY, stage.m_uID);
        VezLogManager.Debug("리버스 스토리 인게임 접속");
        VezSceneManager.Instance.LoadScene(SceneType.ReverseStoryScene, 0);
    }
}
