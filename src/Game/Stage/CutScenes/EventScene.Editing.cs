using Engine.Core;

namespace Game.Stage;

// Making a scene by code, clip by clip.
partial class EventScene
{
    /// <summary>Takes in the clips that were added, moved or switched off, and answers how long it is now.</summary>
    public float RecalculateLength()
    {
        ValidateEventList();
        return Length;
    }

    /// <summary>
    /// Adds a clip of that kind. Words in passing are only written in templates: for them there is none.
    /// </summary>
    public EventComponentBase? AddNewEvent(eEventComponentType type, float startTime) => type switch
    {
        eEventComponentType.ActorAnim => AddNewEvent<EventActorAnim>(startTime),
        eEventComponentType.ActorPath => AddNewEvent<EventActorPath>(startTime),
        eEventComponentType.ActorMove => AddNewEvent<EventActorMove>(startTime),
        eEventComponentType.ActorControl => AddNewEvent<EventActorControll>(startTime),
        eEventComponentType.ActorTalkbox => AddNewEvent<EventActorTalkbox>(startTime),
        eEventComponentType.Sound => AddNewEvent<EventSound>(startTime),
        eEventComponentType.Effect => AddNewEvent<EventEffect>(startTime),
        eEventComponentType.BreakableObject => AddNewEvent<EventBreakableObject>(startTime),
        eEventComponentType.CameraPath => AddNewEvent<EventCameraPath>(startTime),
        eEventComponentType.CameraState => AddNewEvent<EventCameraState>(startTime),
        eEventComponentType.CameraControl => AddNewEvent<EventCameraControl>(startTime),
        eEventComponentType.CameraAnim => AddNewEvent<EventCameraAnim>(startTime),
        eEventComponentType.PauseGame => AddNewEvent<EventPauseGame>(startTime),
        eEventComponentType.TimeScale => AddNewEvent<EventTimeScale>(startTime),
        eEventComponentType.PopupUI => AddNewEvent<EventPopupUI>(startTime),
        _ => null,
    };

    /// <summary>Adds a clip on an object of its own, where the scene is.</summary>
    public T AddNewEvent<T>(float startTime) where T : EventComponentBase, new()
    {
        var clip = new GameObject(typeof(T).Name, Transform).Add<T>();
        clip.StartTime = startTime;
        ValidateEventList();
        return clip;
    }
}
