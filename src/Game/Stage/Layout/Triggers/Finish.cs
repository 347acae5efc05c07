namespace Game.Stage;

/// <summary>
/// The end of a stage that is about getting there, for a hero who is led by hand as for one who goes by himself.
/// </summary>
public sealed class Finish : OneTimeTrigger
{
    protected override void Fire() => VezStageManager.Instance.CheckEndStageMode();
}
