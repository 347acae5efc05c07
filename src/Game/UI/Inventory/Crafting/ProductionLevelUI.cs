using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The level of the workshop, what the next one brings, and its price.</summary>
public sealed class ProductionLevelUI : Component
{
    const uint Level = 213000201, AtNextLevel = 213000202, BetterWorkshop = 213000401, NewTools = 213000402;

    [Content] Image m_cIcon;
    [Content] Text m_cLevel, m_cSubTitle, m_cMakeList;
    [Content] ExtendedButton m_goGoldButton;
    [Content] GameObject m_goMakeList, m_txtMaxlevelInfo;

    /// <summary>Milestones. They are seen in the place of the icon until the player does something else.</summary>
    [Content] GameObject m_objEffect_Level5, m_objEffect_Level8;
    [Content] Text m_txtLevel5, m_txtLevel8;
    [Content] EffectSpot m_effectPosition;

    ManufactureLevelInfo m_cLevelInfo = null!;

    public void UpdateUI()
    {
        var level = MyHero.ProductionLevel;
        var next = Tables.ManufactureLevel.Collection.GetValueOrDefault((uint)level + 1);
        m_cLevelInfo = Tables.ManufactureLevel.FindContext((uint)level, true)!;
        m_cLevel.SetTextFormat(Level, level);
        CommonUtil.SetIcon(m_cLevelInfo.m_szIcon, m_cIcon);
        ShowMilestone(null, null);
        m_goMakeList.SetActive(next != null);
        m_txtMaxlevelInfo.SetActive(next == null);
        if (next == null)
            return;
        m_cSubTitle.SetTextFormat(AtNextLevel, level + 1);
        m_cMakeList.Value = string.Join('\n', News(next).Where(text => text != 0).Select(text => TemplateExtension.GetText(text)));
        m_goGoldButton.SetPrice(m_cLevelInfo.m_eMoneyType, m_cLevelInfo.m_iCraftCharge);
    }

    static uint[] News(ManufactureLevelInfo level) =>
    [
        level.m_uCraftListInfoStringTIDRef1, level.m_uCraftListInfoStringTIDRef2, level.m_uCraftListInfoStringTIDRef3,
        level.m_uCraftListInfoStringTIDRef4, level.m_uCraftListInfoStringTIDRef5,
    ];

    public void OnClickLevelUp() => Deal.AskToPay(BetterWorkshop, NewTools,
        m_cLevelInfo.m_eMoneyType, m_cLevelInfo.m_iCraftCharge, static () => Web?.ReqManufactureLevelUp());

    public void ShowLvUpEffect(int curLevel)
    {
        if (curLevel == 5)
            ShowMilestone(m_objEffect_Level5, m_txtLevel5);
        else if (curLevel == 8)
            ShowMilestone(m_objEffect_Level8, m_txtLevel8);
        var effect = curLevel switch
        {
            < 5 => "Lighting_L1",
            5 => "UP1",
            < 8 => "Lighting_L2",
            8 => "UP2",
            _ => "Lighting_L3",
        };
        m_effectPosition.Choose($"Fx/UI_FX_Craft_Level_{effect}").Play();
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        StopRoutines();
        StartRoutine(hideLvUpEffect());
    }

    void ShowMilestone(GameObject? reached, Text? words)
    {
        m_objEffect_Level5.SetActive(reached == m_objEffect_Level5);
        m_objEffect_Level8.SetActive(reached == m_objEffect_Level8);
        m_cIcon.Show(reached == null);
        m_cLevel.Show(reached == null);
        if (words)
            words.Value = m_cLevel.Value;
    }

    IEnumerator hideLvUpEffect()
    {
        yield return Wait.Seconds(3);
        m_effectPosition.Stop();
    }
}
