using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>Opens a talk of the first battle when the hero comes here for the first time.</summary>
public sealed class TalkEventTrigger : Component
{
    /// <summary>Each hero has its own words for it.</summary>
    public uint m_tID;

    /// <summary>It is spent.</summary>
    public bool m_isUnavailable;

    protected override void OnTriggerEnter(Collider other)
    {
        if (m_isUnavailable || other.GameObject.Tag != "Pc")
            return;
        m_isUnavailable = true;
        VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.TalkScriptPopupUI, VezTemplateManager.Script.GetScriptGroupID(m_tID, ContentType.TUTORIAL));
    }
}
