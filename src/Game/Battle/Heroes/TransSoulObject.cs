using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>A soul that circles a hero. Sent off, it flies to a point, goes out there, and comes back.</summary>
public sealed class TransSoulObject : Component
{
    const float DegreesPerSecond = 55, m_fUpDownMaxDist = 0.3f, m_fUpDownSpeed = 0.3f;
    const float Near = 0.1f, CatchingUp = 7.5f, SecondsOut = 0.5f;

    GameObject? m_goOwner;
    string m_szResName = "";
    Vector3 m_v3StartForward, m_v3FireDest;
    float m_fFdRate, m_fUpRate, m_fFireMoveTime, m_fFireMoveAccumTime;

    /// <summary>The way that it has gone up and down, from the lowest point.</summary>
    float bobbed;

    public bool IsFire { get; private set; }

    /// <param name="fFdRate">How far from its owner it circles.</param>
    /// <param name="fUpRate">How high above it.</param>
    /// <param name="fPriority">Where in its bobbing it begins: 0 is lowest, 1 highest.</param>
    public void Init(GameObject goOwner, Vector3 v3Forward, float fFdRate, float fUpRate, float fPriority)
    {
        m_goOwner = goOwner;
        m_v3StartForward = v3Forward;
        m_fFdRate = fFdRate;
        m_fUpRate = fUpRate;
        bobbed = 2 * m_fUpDownMaxDist * fPriority;
        Transform.Position = Place;
        m_szResName = GameObject.Name.Split('(')[0];
    }

    public void Fire(Vector3 v3FireDest, float fMoveTime)
    {
        m_v3FireDest = v3FireDest;
        m_fFireMoveTime = fMoveTime;
        m_fFireMoveAccumTime = 0;
        IsFire = true;
    }

    /// <summary>It goes out, and stays so.</summary>
    public void Leave()
    {
        StopRoutines();
        Enabled = false;
        Play("_Close");
    }

    Vector3 Place => m_goOwner!.Transform.Position + m_v3StartForward * m_fFdRate
        + Vector3.UnitY * (m_fUpRate + m_fUpDownMaxDist - Math.Abs(bobbed - 2 * m_fUpDownMaxDist));

    protected override void OnEnable() => Play("_Open"); // it may have been switched off while it was out

    protected override void OnFrame()
    {
        if (!m_goOwner)
            return;
        m_v3StartForward = m_v3StartForward.Turned(DegreesPerSecond * Time.Delta).Unit();
        bobbed = (bobbed + m_fUpDownSpeed * Time.Delta) % (4 * m_fUpDownMaxDist);
        var now = Transform.Position;
        if (!IsFire)
        {
            Transform.Position = Vector3.Distance(now, Place) <= Near
                ? Place
                : Vector3.Lerp(now, Place, Math.Min(1, Time.Delta * CatchingUp));
            return;
        }
        m_fFireMoveAccumTime += Time.Delta;
        var part = m_fFireMoveAccumTime < m_fFireMoveTime ? m_fFireMoveAccumTime / m_fFireMoveTime : 1;
        Transform.Position = Vector3.Lerp(now, m_v3FireDest, part);
        if (Vector3.Distance(Transform.Position, m_v3FireDest) > Near)
            return;
        IsFire = false;
        Play("_Close");
        StartRoutine(DelayAnimatorOpen());
    }

    IEnumerator DelayAnimatorOpen()
    {
        yield return Wait.Seconds(SecondsOut);
        Play("_Open");
    }

    void Play(string ending)
    {
        if (GetBelow<StatePlayer>() is { } player && player.Has(m_szResName + ending))
            player.Play(m_szResName + ending);
    }
}
