namespace Game.Battle;

/// <summary>Where a clip stands: before, within or behind the time of an event.</summary>
public enum eAniFrameState
{
    AniFrame_None,
    AniFrame_Pre,
    AniFrame_In,
    AniFrame_Post,
}
