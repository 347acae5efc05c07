using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The door of a stage on its map. It is there once the stage before has a star.</summary>
public sealed class ZarnLevelSlotItem : Component
{
    const uint StageNumber = 251010007;

    [Content] Text m_textStageButton;
    [Content] List<Image> m_listStars = [];
    [Content] GameObject m_objNoti, m_FirstRewardIcon, m_LastStageEffect;
    /// <summary>What is given for coming back.</summary>
    [Content] Image m_imgRewardIcon;

    ZarnInfo m_zarnInfo = null!;
    Action<ZarnInfo>? m_onClick;

    public static int StarsOf(ZarnInfo? stage) => stage == null ? 0 : MyHero.GetZarnStageState(stage.m_uID)?.Star ?? 0;

    public static bool ShouldShowStageButton(ZarnInfo info) =>
        info.m_iLevel == 1 || StarsOf(info) > 0 || StarsOf(info.Neighbour(-1)) > 0;

    public void SetInfo(ZarnInfo? info, Action<ZarnInfo> onClick)
    {
        GameObject.SetActive(info != null && ShouldShowStageButton(info));
        if (info == null)
            return;
        m_zarnInfo = info;
        m_onClick = onClick;
        m_textStageButton.SetTextFormat(StageNumber, info.m_iLevel);
        foreach (var (i, star) in m_listStars.Index())
            star.Show(i < StarsOf(info));
        m_LastStageEffect.SetActive(StarsOf(info) == 0 && info.IsAvailable());
        var isRepeated = info.m_eRepeatRewardType != RewardType.NONE;
        m_objNoti.SetActive(isRepeated && MyHero.GetZarnRewardQuest(info).currentValue >= info.m_iRepeatNeedValue);
        m_FirstRewardIcon.SetActive(isRepeated);
        if (!isRepeated)
            return;
        var reward = new RewardInfo(info.m_eRepeatRewardType, info.m_uRepeatRewardTIDRef, 0);
        CommonUtil.SetIcon(reward.IconPath, m_imgRewardIcon);
    }

    public void OnClickStage() => m_onClick?.Invoke(m_zarnInfo);
}
