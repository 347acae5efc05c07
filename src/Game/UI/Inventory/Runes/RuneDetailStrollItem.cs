using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A line of the list of all rune options.</summary>
public sealed class RuneDetailStrollItem : BaseScrollItem
{
    [Content] Image m_imgRune;
    [Content] RandomOptionItem m_option;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not RuneDetailData line)
            return;
        CommonUtil.SetIcon(line.m_strRuneIconPath, m_imgRune);
        m_option.SetInfo(line.Option, null);
    }
}
