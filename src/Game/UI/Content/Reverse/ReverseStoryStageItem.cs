using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Lobby;

namespace Game.UI.Contents;

/// <summary>A stage on the map of a chapter of the reverse story. Grey or not, it can be pressed.</summary>
public sealed class ReverseStoryStageItem : Component
{
    public const uint Count = 145000007;

    const uint Number = 145000006;

    [Content] ExtendedButton m_Button;
    [Content] List<RewardItem> m_objReward = [];
    [Content] GameObject? m_objProgress;
    [Content] Text m_txtStage, m_txtCount;
    ReverseStoryInfo? m_ReverseInfo;

    public static List<RewardInfo> FixedRewards(ReverseStoryInfo stage) =>
    [
        .. new[] { (Id: stage.m_uFixRewardID1, Count: stage.m_iFixRewardValue1), (Id: stage.m_uFixRewardID2, Count: stage.m_iFixRewardValue2) }
            .Where(gift => VezTemplateManager.Storage.Contains(gift.Id)).Select(gift => new RewardInfo(RewardType.MATERIAL, gift.Id, gift.Count)),
    ];

    public void SetInfo(ReverseStoryInfo stage)
    {
        m_ReverseInfo = stage;
        m_txtStage.Value = TemplateExtension.GetTextFormat(Number, (int)stage.m_eChapter, stage.m_iStageSequence);
        m_txtCount.Value = TemplateExtension.GetTextFormat(Count, "0", stage.m_iLimitCount);
        RewardItem.Fill(m_objReward, FixedRewards(stage));
    }

    public void SetButtonGray(bool _bUse) => m_Button.SetInteractable(!_bUse, _useButton: true);

    public void SetProgressStage(bool isShown) => m_objProgress.Show(isShown);

    public void OnClickStage() => VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.LobbyReverseStoryInfoUI, m_ReverseInfo);
}
