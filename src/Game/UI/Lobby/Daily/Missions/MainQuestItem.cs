/*
 * Shows one task in the row of MainQuestPopupUI and reports a click to that popup, which then
 * selects the task and draws all items anew.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>One task of a step of the main quest.</summary>
public sealed class MainQuestItem : Component
{
    [Content] Image icon_bg;
    [Content] Text m_txtName;
    [Content] GameObject clearObject, selectObject;
    [Content] EffectSpot m_effectsToDo, m_effectsSelected;

    MainQuestData? m_data;

    /// <param name="data">None hides it.</param>
    public void SetInfo(MainQuestData? data, MainQuestData selected)
    {
        m_data = data;
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        CommonUtil.SetIcon(data.MainQuestContext.m_szIconBg, icon_bg);
        m_txtName.SetText(data.MainQuestContext.m_uNameStringTIDRef);
        clearObject.SetActive(data.isComplete);
        selectObject.SetActive(data == selected);
        // The task to do next keeps its own effect even while it is selected, so the two effects
        // are not on together.
        var isNext = data == MyHero.currentMainQuestData && !data.isComplete;
        m_effectsToDo.Keep(isNext);
        m_effectsSelected.Keep(data == selected && !isNext);
    }

    public void OnUiClick() => GetAbove<MainQuestPopupUI>()!.OnClickQuestItem(m_data!);
}
