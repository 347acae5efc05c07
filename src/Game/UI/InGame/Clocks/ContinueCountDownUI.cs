using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>On a result: the seconds until the next of the stages that follow each other.</summary>
public sealed class ContinueCountDownUI : BaseUIModule
{
    const uint AgainIn = 200020017, NextIn = 200020022;

    [Content] Text m_txtCountLabel, m_txtCount;

    public void SetTextCount(float remainTime)
    {
        m_txtCountLabel.Value = TemplateExtension.GetText(VezDataManager.GameData.IsSequencePlayMode ? NextIn : AgainIn);
        m_txtCount.Value = Counting.Number(Math.Max(0, (int)remainTime));
    }
}
