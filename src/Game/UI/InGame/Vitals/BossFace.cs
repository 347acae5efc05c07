using Engine.Core;
using Engine.UI;
using Rules.Tables;
using Game.UI.Inventory;

namespace Game.UI.InGame;

/// <summary>Fills a cut-in with the boss that is on the field, each time it is switched on.</summary>
public sealed class BossFace : Component
{
    [Content] Image m_imgFace;
    [Content] Text m_txtName;

    protected override void OnEnable()
    {
        if (!GameMainUI.Current || BossPanelUI.FindBoss() is not { } boss)
            return;
        m_txtName.Value = TemplateExtension.GetText(boss.m_uiStringTIDNameRef);
        CommonUtil.SetIcon(boss.m_szIconIMG, m_imgFace);
    }
}
