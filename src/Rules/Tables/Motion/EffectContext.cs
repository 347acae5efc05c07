namespace Rules.Tables;

/// <summary>The effects of one animation. One place in each list for each effect.</summary>
public sealed class EffectContext
{
    public string[] arrAniName = [];
    /// <summary>The objects that they are played at, and those that are played: the client's own.</summary>
    public object?[] arrDummy = [];
    public object?[] arrEffRes = [];
    /// <summary>Seconds that it lasts; 0 for as long as the animation.</summary>
    public float[] arrPlayTime = [];
    /// <summary>Seconds from the start of the animation.</summary>
    public float[] arrDelayTime = [];
    public string[] arrDummyPath = [];
    public string[] arrEffResPath = [];
    public int[] arrFollowObject = [];
    public bool[] arrPreLoad = [];
    public float[] arrPlayedTime = [];
    public bool[] arrPlayed = [];

    /// <summary>Lets go of all lists; others who share them keep theirs.</summary>
    public void Clear()
    {
        arrAniName = [];
        arrDummy = [];
        arrEffRes = [];
        arrDummyPath = [];
        arrEffResPath = [];
        arrPlayTime = [];
        arrDelayTime = [];
        arrFollowObject = [];
        arrPreLoad = [];
        arrPlayedTime = [];
        arrPlayed = [];
    }
}
