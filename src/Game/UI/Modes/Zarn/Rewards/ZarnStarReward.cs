using Engine.Core;
using Engine.UI;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The stars of one difficulty, and the three rewards on their way.</summary>
[Record]
public sealed class ZarnStarReward
{
    [Content] Slider m_sliderProgress;
    [Content] Text m_textStarCount;
    [Content] RewardItem[] m_rewardIcons = [];
    /// <summary>The stars that each asks for.</summary>
    [Content] Text[] m_rewardLabels = [];
    [Content] GameObject[] m_rewardIconDisable = [], m_rewardIconFx = [];

    ZarnStarRewardInfo m_starRewardInfo = null!;

    int Acceptable => MyHero.IsZarnStarRewardAcceptable(
        m_starRewardInfo.m_eZarnCategory, m_starRewardInfo.m_eZarnLevel, m_starRewardInfo.m_eModeType);

    public void SetInfo(ZarnCategory category, ZarnLevel level, ModeType mode)
    {
        m_starRewardInfo = Tables.ZarnStarReward.GetZarnStarRewardInfo(category, level, mode)!;
        var region = MyHero.ZarnCategoryInfo.GetValueOrDefault((int)category) ?? new(new());
        var (stars, taken) = mode == ModeType.ZARN_HELL
            ? (region.HellStarList, region.HellStarReceiveCountList)
            : (region.NormalStarList, region.NormalStarReceiveCountList);
        var place = (int)level - 1;
        var most = m_starRewardInfo.m_iNeedValue3;
        m_textStarCount.Value = $"{stars[place]}/{most}";
        m_sliderProgress.Value = ZarnLevelHellMode.Share(stars[place], most);
        foreach (var (i, step) in m_starRewardInfo.Steps().Index())
        {
            m_rewardIcons[i].SetInfo(new(step.Type, step.Id, step.Amount), false);
            m_rewardIcons[i].SetSelect(i < taken[place]);
            m_rewardLabels[i].Value = $"{step.Stars}";
            m_rewardIconFx[i].SetActive(i == Acceptable);
            m_rewardIconDisable[i].SetActive(Acceptable < 0 || i < Acceptable);
        }
    }

    /// <summary>Any but the one that is due only tells what there is.</summary>
    public void Claim(int index)
    {
        if (index == Acceptable)
            Web?.ReqStarZarn(m_starRewardInfo.m_eZarnCategory, m_starRewardInfo.m_eZarnLevel, m_starRewardInfo.m_eModeType);
        else
            ZarnStarRewardPopupUI.Open(m_starRewardInfo);
    }
}
