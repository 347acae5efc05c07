namespace Game.DevTools;

/// <summary>The first frame: a click that opened the scene is not meant for the camera.</summary>
sealed class BasicCamStateIdle : BasicCamState
{
    public override void OnUpdate() => Parent.GoToState(Parent.S_BasicCamActive);
}
