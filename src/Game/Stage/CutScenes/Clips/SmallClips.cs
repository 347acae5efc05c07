/*
 * Small clips that each pass one request to a manager or an object: a sound, a change of game
 * speed, a popup, a thing that breaks. They share no state and differ mainly in how they end. The
 * sound ignores its length, the slowdown is taken back in Stop, the popup is hidden only if it was
 * given a length, and the breaking has nothing to undo.
 */
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

public sealed class EventSound : EventComponentBase
{
    public enum SoundEventType { PlayBgm, StopBgm, CommonSound }

    const float Moment = 0.1f;

    public SoundEventType m_soundEventType;
    public string m_audioID = "";

    public override eEventComponentType GetEventType() => eEventComponentType.Sound;

    /// <summary>
    /// An empty id leaves the clip out, whichever type is chosen.
    /// </summary>
    public override bool Prepare() => m_audioID != "" && base.Prepare();

    public override void Play()
    {
        var sounds = VezSoundManager.Instance;
        if (m_soundEventType == SoundEventType.PlayBgm)
            sounds.ChangeBGM(m_audioID);
        else if (m_soundEventType == SoundEventType.StopBgm)
            sounds.StopBGM(0);
        else
            sounds.PlaySound(m_audioID, GameObject);
    }

    /// <summary>
    /// Counts the start only: after 0.1 seconds the clip is over, whatever its length, and the
    /// sound is left to play on.
    /// </summary>
    public override bool IsOver() => SeekTime >= Moment;
}

/// <summary>Slows the game down. Its own length is game time, and passes as slowly.</summary>
public sealed class EventTimeScale : EventComponentBase
{
    const float BackSpeed = 4;

    public float m_timeScale = 0.5f;

    /// <summary>How fast the game reaches the new speed.</summary>
    public float m_scaleSpeed = 4;

    public override eEventComponentType GetEventType() => eEventComponentType.TimeScale;

    /// <summary>
    /// At a scale of 0 the clip's own time would stand still and its end would never come. At 0.5,
    /// a length of 2 takes about 4 real seconds.
    /// </summary>
    public override bool Prepare() => m_timeScale > 0 && base.Prepare();

    public override void Play() =>
        VezTimeManager.Instance.TimeScaleEvent(eTimeScaleUsage.EventScene, Length, m_timeScale, m_scaleSpeed);

    public override void Stop() => VezTimeManager.Instance.StopTimeScaleEvent(BackSpeed);
}

/// <summary>Opens a popup for its length. Without one, the popup has to close by itself.</summary>
public sealed class EventPopupUI : EventComponentBase
{
    public PopupUIType m_popupType;

    /// <summary>What the popup is opened with.</summary>
    public uint m_optionIdx;

    public override eEventComponentType GetEventType() => eEventComponentType.PopupUI;

    public override void Play() => Bus?.ShowPopupUI(m_popupType, m_optionIdx);

    /// <summary>
    /// Without a length the clip is over at once, and an end wait doesn't count either; Stop then
    /// leaves the popup open.
    /// </summary>
    public override bool IsOver() => Length <= 0 || base.IsOver();

    public override void Stop()
    {
        if (Length > 0)
            Screens.HidePopupUI(m_popupType);
    }
}

/// <summary>Breaks something of the stage.</summary>
public sealed class EventBreakableObject : EventComponentBase
{
    public BrokenObjectInfo m_brokenObjectInfo;
    public float m_expHeight = BrokenObjectInfo.BurstHeight;

    MonsterLifeObject? m_brokenObject;

    public override eEventComponentType GetEventType() => eEventComponentType.BreakableObject;

    /// <summary>
    /// Takes the first breakable monster that carries this very info, and leaves the clip out if
    /// there is none.
    /// </summary>
    public override bool Prepare()
    {
        m_brokenObject = Actors.GetMonsterWithType(MonsterType.BROKEN_MONSTER, false)
            .Find(thing => thing.m_cBrokenObjectInfo == m_brokenObjectInfo);
        return m_brokenObject && base.Prepare();
    }

    public override void Play()
    {
        // Checked again, since the object may have been destroyed between Prepare and the clip's
        // time.
        if (m_brokenObject)
            m_brokenObject.SetForceBroken(m_expHeight);
    }
}
