using System.Numerics;
using Engine.Core;
using Rules.Tables;

namespace Game.Render;

/// <summary>An effect that plays, waits for its beginning, or waits for its next use.</summary>
public sealed class EffectInstance
{
    /// <summary>The template.</summary>
    public GameObject? effResource;

    /// <summary>The effect itself.</summary>
    public GameObject? resObject;

    /// <summary>Whose it is, mostly an actor.</summary>
    public GameObject? refObject;

    /// <summary>The point that it hangs on.</summary>
    public GameObject? effDummy;

    /// <summary>The name by which the effect can be stopped.</summary>
    public string aniName = "";

    /// <summary>The template's path.</summary>
    public string resName = "";

    public string? sound;

    /// <summary>Seconds that it has left.</summary>
    public float playTime;

    public float delayTime;
    public Vector3 addPos;
    public Quaternion addRot = Quaternion.Identity;

    /// <summary>It plays until somebody stops it.</summary>
    public bool loop;

    public eEffectFollow followObject;

    /// <summary>The effect has the same size, whosever it is.</summary>
    public bool oneSize;

    /// <summary>When its time is over it waits for its next use.</summary>
    public bool usePool;

    public Vector3 scale = Vector3.One;
    public eCommonEffect commonEffectType;

    /// <summary>It was played on somebody, who may be gone by now.</summary>
    internal bool hasOwner;

    /// <summary>When it begins to close, and how long it is given for that.</summary>
    internal (double At, float Seconds)? closing;

    /// <summary>The time of the effect stands still.</summary>
    internal bool isHeld;

    /// <summary>Begins another use: all but its object is as if it were new.</summary>
    internal void Reset(string path, GameObject template)
    {
        resName = path;
        effResource = template;
        usePool = true;
        closing = null;
        isHeld = false;
        refObject = null;
        effDummy = null;
        hasOwner = false;
        aniName = "";
        sound = null;
        commonEffectType = eCommonEffect.None;
        playTime = 0;
        delayTime = 0;
        loop = false;
        followObject = eEffectFollow.None;
        addPos = default;
        addRot = Quaternion.Identity;
        scale = Vector3.One;
        oneSize = false;
    }

    internal bool Is(GameObject? owner, string name) => refObject == owner && aniName == name;

    /// <summary>It ends so much later.</summary>
    internal void PutOff(float seconds)
    {
        playTime += seconds;
        if (closing is var (at, last))
            closing = (at + seconds, last);
    }

    /// <summary>How long it lasts; 0 for until it is stopped.</summary>
    public void SetPlayTime(float seconds)
    {
        const float last = 0.1f; // so that what fades out is gone
        playTime = seconds + last;
        loop = seconds == 0;
    }
}
