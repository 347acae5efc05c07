using Engine.Core;
using Engine.UI;
using Game.App;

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
        VezDataManager.Hero.RefreshStatusInfo();
        if (m_cBattlePointText)
            m_cBattlePointText.Value = VezDataManager.Hero.GetHeroWarPoint.ToString("###,###,##0");
    }
}
