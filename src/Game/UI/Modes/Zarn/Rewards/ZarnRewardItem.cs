using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The reward for the first clear of one stage, with the way to it.</summary>
public sealed class ZarnRewardItem : Component
{
    const uint StageNumber = 251020009, NotYet = 251020004, Nothing = 251020011;

    [Content] Text m_txtStage;
    /// <summary>In the place of the buttons, while there is nothing to do.</summary>
    [Content] Text m_txtComplate;
    [Content] GameObject m_btnReceive, m_btnProceeding;
    [Content] RewardItem m_RewardItem;

    ZarnInfo m_ZarnInfo = null!;

    /// <param name="_data">None hides it.</param>
    public void SetInfo(ZarnRewardQuest? _data)
    {
        GameObject.SetActive(_data != null);
        if (_data == null)
            return;
        var stage = m_ZarnInfo = _data.ZarnContext;
        var hasReward = stage.m_iFirstRewardValue != 0;
        var isToDo = hasReward && !_data.isFirstComplate && ZarnLevelSlotItem.ShouldShowStageButton(stage);
        m_txtStage.SetTextFormat(StageNumber, stage.m_iLevel);
        m_RewardItem.SetInfo(hasReward
            ? new(stage.m_eFirstRewardType, stage.m_uFirstRewardTIDRef, stage.m_iFirstRewardValue)
            : null, true);
        m_RewardItem.SetSelect(_data.isFirstComplate);
        m_btnReceive.SetActive(isToDo && _data.isRepeatComplate);
        m_btnProceeding.SetActive(isToDo && !_data.isRepeatComplate);
        m_txtComplate.Show(!isToDo);
        var whyNothingToDo = _data.isFirstComplate ? Texts.Received : NotYet;
        m_txtComplate.SetText(hasReward ? whyNothingToDo : Nothing);
    }

    public void OnClickReceive() => Web?.ReqZarnGetFirstAndRepeadReward(m_ZarnInfo, ZarnFirstAndRepeatReward.First);

    public void OnClickProceed() => ZarnLevelPopupUI.Current?.GoZarnLevel(m_ZarnInfo, m_ZarnInfo.m_eZarnLevel.Deed());
}
