using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Says that stages follow each other; or, to one who has fallen to the world boss, that the others fight on.</summary>
public sealed class ContinuePanelUI : UIEventMessageHandler
{
    const uint Repeating = 200020018, Sequence = 200020023, OthersFight = 257020030;

    [Content] Text m_txtConrinue;

    protected override void OnStart() =>
        m_txtConrinue.Words = (Now.IsSequencePlayMode ? Sequence : Repeating).ToString();

    public void SetInfo()
    {
        if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
            m_txtConrinue.Value = TemplateExtension.GetText(OthersFight);
    }
}
