using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The hero's conditions, behind the bonus that a follower gives all the time.</summary>
public sealed class PlayerBuffUI : BaseBuffUI
{
    [Content] Image buffFolowerImage;

    protected override void OnStart()
    {
        var follower = VezGameSystem.Instance.IsManagerInitialized ? MyHero.GetEquipFollower() : null;
        var bonus = follower?.BuffInfo;
        buffFolowerImage.Show(bonus != null);
        if (bonus != null)
            CommonUtil.SetIcon(bonus.m_szOptionIcon, buffFolowerImage);
    }

    public override void OnStartPlayerBuff(ConditionInfo info)
    {
        OnStartBuff(info);
        if (info.m_eCondition is ConditionType.DEBUFF_STUN or ConditionType.DEBUFF_SLEEP or ConditionType.DEBUFF_FREEZING)
            VezSoundManager.Instance.PlayUISound("warn_held");
    }

    public override void OnEndPlayerBuff(ConditionType buffType) => OnEndBuff(buffType);

    public override void OnResetPlayerBuff() => OnResetBuff();
}
