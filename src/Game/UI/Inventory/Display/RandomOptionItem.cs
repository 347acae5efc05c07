using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>The line of an option: how well it was thrown, its name, its value.</summary>
public sealed class RandomOptionItem : BaseScrollItem
{
    [Content] Image m_cGradeImage;
    [Content] Text m_cTypeText, m_cValueText;

    /// <summary>Lines that are left over are hidden.</summary>
    public static void Fill(List<RandomOptionItem> lines, List<ItemOption> options)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].SetAlive(i < options.Count);
            if (i < options.Count)
                lines[i].SetInfo(options[i], null);
        }
    }

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ItemOption option || Tables.ItemOption.FindContext(option.OptionId) is not { } row)
        {
            SetAlive(false);
            return;
        }
        m_cTypeText.Value = OptionUtil.GetOptionString(row.m_eOption);
        m_cValueText.Value = OptionUtil.GetOptionStringAndValue(row.m_eOption, option.Value);
        OptionUtil.SetOptionGrade(option, m_cGradeImage);
    }
}
