using Rules.Tables;

namespace Game.UI.InGame;

public sealed class BossBuffUI : BaseBuffUI
{
    public override void OnStartBossBuff(ConditionInfo info) => OnStartBuff(info);

    public override void OnEndBossBuff(ConditionType buffType) => OnEndBuff(buffType);

    public override void OnResetBossBuff() => OnResetBuff();
}
