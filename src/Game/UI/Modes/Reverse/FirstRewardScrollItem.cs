/*
 * Fills one row with a mission's reward, its text and how many won stages count towards it.
 * SetInfo does this in one pass and keeps nothing, so a row has to be set again once the hero's
 * clears have changed.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A mission of the reverse story with its reward.</summary>
public sealed class FirstRewardScrollItem : BaseScrollItem
{
    [Content] RewardItem m_cRewardItem;
    [Content] Text m_txtName, m_txtValue;

    /// <summary>It was paid with the win that completed it.</summary>
    [Content] GameObject m_imgComplete;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        // Null fails this test too, so an empty mission group leaves the row as it was.
        if (data is not ReverseStoryMissionInfo mission)
            return;
        m_cRewardItem.SetInfo(new(mission.m_eRewardType, mission.m_uRewardTIDRef, mission.m_iRewardValue), true);
        m_txtName.Value = TemplateExtension.GetText(mission.m_uDescStringTIDRef);
        var done = ReverseStoryRules.Progress(mission.m_uGroupID, MyHero.ClearedReverseStages);
        // Wins beyond the goal are cut to it: 9 wins for a goal of 7 read as 7 of 7, and the
        // equality below still holds.
        var count = Math.Min(mission.m_iMissionValue, done);
        m_txtValue.Value = TemplateExtension.GetTextFormat(Texts.OutOf, count, mission.m_iMissionValue);
        m_imgComplete.SetActive(count == mission.m_iMissionValue);
    }
}
