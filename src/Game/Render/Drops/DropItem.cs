using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Rules.Tables;

namespace Game.Render;

/// <summary>What a monster leaves: it is thrown to a free place beside it, lies there, or flies on to somebody.</summary>
public sealed class DropItem : Component
{
    const int Walkable = 1 << 0;
    const float Reach = 5, Above = 1.5f, HomeSeconds = 0.4f, LieSeconds = 2, SoulSeconds = 1;

    // Degrees from the monster's own way, the straight ones first.
    static readonly float[] m_arrDirection = [0, 180, 90, 270, 45, 225, 135, 315];

    bool m_bUsePool;

    /// <param name="num">With which direction to begin, so that several drops spread.</param>
    /// <param name="bSoulItem">A soul leaves it and flies to the player.</param>
    /// <param name="bRotRes">It is turned by the direction that it takes.</param>
    /// <param name="goRetObj">To whom it flies when it has landed.</param>
    /// <param name="bUsePool">It is an effect, and is used again.</param>
    public void Play(Transform trStart, int num, float fForwardDist, bool bSoulItem, bool bRotRes, float fMoveTime,
        GameObject? goRetObj, bool bUsePool)
    {
        m_bUsePool = bUsePool;
        StopRoutines();
        var place = FindPlace(trStart, num, fForwardDist, bRotRes);
        StartRoutine(Throw(trStart.Position, place, fMoveTime, goRetObj, bSoulItem));
    }

    Vector3 FindPlace(Transform from, int first, float distance, bool turns)
    {
        for (int i = 0, at = first % 8; i < 8; i++, at = (at + i) % 8)
        {
            var way = Vector3.Transform(from.Forward, Angles.Yaw(m_arrDirection[at]));
            if (turns)
                Transform.Rotation = Angles.Yaw(m_arrDirection[at]) * Transform.Rotation;
            var wanted = from.Position + way * distance + new Vector3(0, Above, 0);
            if (NavMesh.Current.Nearest(wanted, Reach, Walkable, out var place))
                return place;
        }
        return from.Position;
    }

    IEnumerator Throw(Vector3 from, Vector3 to, float seconds, GameObject? home, bool isSoul)
    {
        for (var time = 0f; time < seconds; time += Time.Delta)
        {
            Transform.Position = Vector3.Lerp(from, to, Ease.Soft.At(time / seconds));
            yield return Wait.Frame;
        }
        Transform.Position = to;
        if (home)
        {
            for (var time = 0f; time < HomeSeconds && home; time += Time.Delta)
            {
                Transform.Position = Vector3.Lerp(to, home.Transform.Position, Ease.Soft.At(time / HomeSeconds));
                yield return Wait.Frame;
            }
            Stop();
            yield break;
        }
        yield return Wait.Seconds(LieSeconds);
        if (isSoul)
            CreateDropItemChaseEffect(1, 0, Random.Shared.NextSingle() * 180 - 90);
        yield return Wait.Seconds(SoulSeconds);
        Stop();
    }

    /// <summary>Lets one of several souls fly to the player.</summary>
    public void CreateDropItemChaseEffect(int iNum, int i, float fRandAngle)
    {
        const float lift = 25;
        var aside = iNum == 1 ? fRandAngle : 360f / iNum * i;
        var turn = Quaternion.CreateFromAxisAngle(Transform.Up, float.DegreesToRadians(aside))
            * Quaternion.CreateFromAxisAngle(Transform.Right, float.DegreesToRadians(lift));
        var soul = VezEffectManager.Instance.PlayEffectCommon(eCommonEffect.DropItem, Transform.Position, "DropItem");
        if (soul && Actors.GetMainPlayer() is { } player && player.Get<BaseLifeObject>() is { } actor)
            soul.GetOrAdd<DropItemChaseEffect>()
                .StartChase(actor.GetDummy("Dum_Hit"), -Vector3.Transform(Transform.Forward, turn), 1.5f, 6.3f);
    }

    /// <summary>It is gone, or waits for its next use.</summary>
    public void Stop()
    {
        if (!m_bUsePool)
        {
            Destroy(GameObject);
            return;
        }
        GameObject.SetActive(false);
        VezEffectManager.Instance.EndEffect(GameObject);
    }
}
