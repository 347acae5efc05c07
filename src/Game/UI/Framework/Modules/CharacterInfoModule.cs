/*
 * Writes the hero's war point into its label on entering and on each refresh, calling
 * MyHero.RefreshStatusInfo first so that the number is read after it.
 */
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>The hero's power.</summary>
public sealed class CharacterInfoModule : BaseUIModule
{
    [Content] Text? m_cBattlePointText;

    public override void OnEnter()
    {
        base.OnEnter();
        OnRefresh();
    }

    public override void OnRefresh()
    {
        MyHero.RefreshStatusInfo();
        if (m_cBattlePointText)
            m_cBattlePointText.Value = CommonUtil.Amount(MyHero.GetHeroWarPoint);
    }
}
