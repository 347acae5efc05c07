using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>One option of a core: the skill that it changes, and how. It tells what it could have been.</summary>
public sealed class CoreTextScrollItemModule : ToolTipArea
{
    [Content] Image m_cIcon;
    [Content] Text m_cName, m_cInfo;

    /// <summary>What the next level makes of it, where it is strengthened.</summary>
    [Content] Text? m_txtNext;

    string m_tooltipMsg = "";

    /// <summary>Lines that are left over are hidden.</summary>
    public static void Fill(List<CoreTextScrollItemModule> lines, Core core)
    {
        var options = CoreSetting.GetTextModuleData(core);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].Show(i < options.Count);
            if (i >= options.Count)
                continue;
            var now = CoreSetting.GetCoreOptionValue(core, core.Options[i], true);
            var next = CoreSetting.GetNextCoreOptionValue(core, core.Options[i]);
            lines[i].SetInfo(options[i], now, next);
        }
    }

    protected override void Tell(PointerEvent e) => MessagePopupExtension.ToolTip(m_tooltipMsg, e);

    void SetInfo(CoreTextScrollItemModuleData option, float now, float next)
    {
        CommonUtil.SetIcon(option.ImagePath, m_cIcon);
        m_cName.Value = option.Name;
        m_cInfo.Value = option.Text;
        m_cInfo.Color = option.OptionColor;
        m_tooltipMsg = option.tooltipMsg;
        var gain = Math.Round(next, 1) - Math.Round(now, 1);
        m_txtNext.SetText($"{next:0.#}%" + (gain > 0 ? $" (+{gain:0.#})" : ""));
    }
}
