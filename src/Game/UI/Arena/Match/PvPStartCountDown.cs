using System.Collections;
using Engine.Core;
using Game.App;

namespace Game.UI.Arena;

/// <summary>Shows its children one after the other, a second each. Then the duel is on.</summary>
public sealed class PvPStartCountDown : Component
{
    public void StartCountDown()
    {
        GameObject.SetActive(true);
        StartRoutine(Count());
    }

    IEnumerator Count()
    {
        yield return Wait.Seconds(1);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).GameObject.SetActive(true);
            VezSoundManager.Instance.PlayUISound("alert");
            yield return Wait.Seconds(1);
            Transform.GetChild(i).GameObject.SetActive(false);
        }
        StartAutoPathMoveBotPlayer();
        GameObject.SetActive(false);
    }

    static void StartAutoPathMoveBotPlayer()
    {
        MyHero.IsPvPCountDown = true;
        PVPScene.HoldFighters(false);
    }
}
