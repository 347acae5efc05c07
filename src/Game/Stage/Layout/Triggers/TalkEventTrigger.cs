using System.Collections;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Game.Model;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// Opens a talk of the first battle when the hero comes here for the first time. In a fight, those it is about come
/// first.
/// </summary>
public sealed class TalkEventTrigger : Component
{
    const float SecondsToRise = 1.3f, MostSeconds = 4;

    /// <summary>Each hero has its own words for it.</summary>
    public uint m_tID;

    /// <summary>It is spent.</summary>
    public bool m_isUnavailable;

    protected override void OnTriggerEnter(Collider other)
    {
        if (m_isUnavailable || other.GameObject.Tag != ActorTag.Pc)
            return;
        m_isUnavailable = true;
        StartRoutine(Tell());
    }

    IEnumerator Tell()
    {
        if (GetAbove<SpawnMonster>() is { } fight)
        {
            TalkScriptPopupUI.HoldBattle(true);
            Actors.SetForceBIdleStatePlayer();
            for (var waited = 0f; waited < MostSeconds && !fight.HasSomebodyCome; waited += Time.Delta)
                yield return Wait.Frame;
            yield return Wait.Seconds(SecondsToRise);
        }
        TalkScriptPopupUI.Open(Tables.Script.GetScriptGroupID(m_tID, ContentType.TUTORIAL));
    }
}
