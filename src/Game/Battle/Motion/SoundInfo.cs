using Engine.Animation;
using Engine.Core;
using Game.App;
using Rules.Tables;

namespace Game.Battle;

/// <summary>Plays the sounds that belong to the motions of one actor, at their moments.</summary>
public sealed class SoundInfo
{
    readonly Dictionary<string, SoundPlayInfo[]> m_dicAniSoundPool = [];
    GameObject? m_goOwner;
    SoundPlayInfo[] m_listCurAniSound = [];

    public IReadOnlyList<SoundPlayInfo> GetCurSoundContext() => m_listCurAniSound;

    /// <summary>Takes the sounds of a model. False if it has none.</summary>
    public bool SetMotionSoundContext(string szObjName, GameObject goOwner)
    {
        m_goOwner = goOwner;
        m_listCurAniSound = [];
        m_dicAniSoundPool.Clear();
        foreach (var (motion, rows) in Tables.MotionSound.GetSoundContext(szObjName) ?? [])
            m_dicAniSoundPool[motion] = [.. rows.Select(row => new SoundPlayInfo(row))];
        return m_dicAniSoundPool.Count > 0;
    }

    /// <summary>A motion begins.</summary>
    public void PlayMotionSound(string szAniName)
    {
        m_listCurAniSound = m_dicAniSoundPool.GetValueOrDefault(szAniName) ?? [];
        foreach (var sound in m_listCurAniSound)
        {
            sound.bPlayed = false;
            sound.fPlayedTime = 0;
        }
    }

    /// <summary>Each frame of a motion: plays what is due, in a motion that repeats once a round.</summary>
    public void CheckMotionSound(ClipState cCurAniMation)
    {
        if (cCurAniMation.Speed == 0)
            return;
        var time = cCurAniMation.Wrap == Wrap.Loop ? cCurAniMation.Time % cCurAniMation.Length : cCurAniMation.Time;
        foreach (var sound in m_listCurAniSound)
        {
            sound.bPlayed &= time >= sound.fPlayedTime;
            sound.fPlayedTime = time;
            if (sound.bPlayed || time < sound.fDelayTime)
                continue;
            sound.bPlayed = true;
            if (sound.SoundID == "")
                VezLogManager.Warning(" Motion SoundID is Null {0}", sound.MotionName);
            else
                VezSoundManager.Instance.PlaySound(CheckINSTagSound(sound.SoundID), m_goOwner!);
        }
    }

    /// <summary>The player's hero who has just taken over may have a sound of its own.</summary>
    public string CheckINSTagSound(string szSoundID) =>
        m_goOwner.Actor<PlayerLifeObject>() is { INSTagMode: true } hero
            && !hero.IsBotAll()
            && VezSoundManager.Instance.IsValidSoundID(szSoundID + "_TAG")
            ? szSoundID + "_TAG" : szSoundID;

    /// <inheritdoc cref="EventInfo.ReSetPlayeredTime"/>
    public void ReSetPlayeredTime(string szCurAniName)
    {
        foreach (var sound in m_listCurAniSound)
            if (sound.MotionName == szCurAniName)
                sound.fPlayedTime = 0;
    }

    /// <summary>Counts all sounds of the motion as played; or lets those play again that come after a frame of it.</summary>
    public void ReSetPlayered(string szCurAniName, bool bPlayed, int iCurFrame)
    {
        foreach (var sound in m_listCurAniSound)
            if (sound.MotionName == szCurAniName && (bPlayed || sound.DelayFrame > iCurFrame))
                sound.bPlayed = bPlayed;
    }
}

/// <summary>A sound of a motion, and whether it has been heard in this round.</summary>
public sealed class SoundPlayInfo(SoundContext cContext)
{
    public bool bPlayed;
    public float fPlayedTime;

    public string MotionName => cContext.szMotionName;
    public string SoundID => cContext.szSoundID;
    public int DelayFrame => cContext.iDelayFrame;
    public float fDelayTime => DelayFrame / 30f;
}
