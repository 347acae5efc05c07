using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A stage on the map of a chapter of the reverse story. Grey or not, it can be pressed.</summary>
public sealed class ReverseStoryStageItem : Component
{
    const uint Number = 145000006, Count = 145000007;

    [Content] ExtendedButton m_Button;
    [Content] List<RewardItem> m_objReward = [];
    [Content] GameObject? m_objProgress;
    [Content] GameObject m_objCount;
    [Content] Text m_txtStage, m_txtCount;
    ReverseStoryInfo m_ReverseInfo = null!;

    /// <summary>None where no server pays them.</summary>
    public static List<RewardInfo> FixedRewards(ReverseStoryInfo stage) => MyHero.IsReverseStoryKept
        ? [.. ReverseStoryRules.FixedRewards(stage)
            .Select(gift => new RewardInfo(gift.Type, gift.Id, gift.Count))] : [];

    /// <summary>How often it was begun today, of the times that it can be.</summary>
    public static string PlaysOf(ReverseStoryInfo stage) =>
        TemplateExtension.GetTextFormat(Count, stage.m_iLimitCount - MyHero.GetReversePlaysLeft(stage), stage.m_iLimitCount);

    public void SetInfo(ReverseStoryInfo stage)
    {
        m_ReverseInfo = stage;
        m_txtStage.Value = TemplateExtension.GetTextFormat(Number, (int)stage.m_eChapter, stage.m_iStageSequence);
        m_txtCount.Value = PlaysOf(stage);
        m_objCount.SetActive(MyHero.IsReverseStoryKept);
        RewardItem.Fill(m_objReward, FixedRewards(stage));
    }

    public void SetButtonGray(bool _bUse) => m_Button.SetInteractable(!_bUse, _useButton: true);

    public void SetProgressStage(bool isShown) => m_objProgress.Show(isShown);

    public void OnClickStage() => ReverseStoryInfoPopupUI.Open(m_ReverseInfo);
}
