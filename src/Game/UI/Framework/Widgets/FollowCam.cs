using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Moves a camera to the part of a hero that an item belongs to, and back.</summary>
public sealed class FollowCam : UIEventMessageHandler
{
    const float Speed = 2, FlatSize = 2;

    readonly Dictionary<string, ObjectDummyCamList> m_targetDummyObjs = [];
    Transform? m_trMainCam;
    ObjectDummyCamList? dummyObject; // none while it follows nothing
    Vector3 startPos;
    Quaternion startRot;
    int dumIndex;
    bool isMoving;

    /// <summary>Told to keep the player from turning the hero meanwhile, and to let go.</summary>
    public Action<bool>? LockAction { private get; set; }

    /// <summary>Brings the hero's own places for a camera.</summary>
    public void OnInit(CharacterConstant eChrType, Transform? startPoint, Transform camera, LobbyModeType mode)
    {
        m_trMainCam = camera;
        var path = $"UI/Dummy/Dummy_Cam_{eChrType}";
        if (!startPoint)
            return;
        if (!m_targetDummyObjs.TryGetValue(path, out var dummies) || !dummies)
        {
            if (VezAssetBundleManager.Instantiate(path, startPoint) is not { } made)
                return;
            m_targetDummyObjs[path] = dummies = made.Get<ObjectDummyCamList>()!;
        }
        dummyObject = dummies;
        var rest = dummies.dummyList is [{ } first, ..] ? first : camera;
        startPos = rest.Position;
        startRot = rest.Rotation;
        if (mode != LobbyModeType.MODE_PVP)
            return;
        dumIndex = 0;
        Place(startPos, startRot);
    }

    /// <summary>Stands at a point, without perspective.</summary>
    public void OnInit(Transform? point, Transform camera)
    {
        m_trMainCam = camera;
        if (!point)
            return;
        startPos = point.Position;
        startRot = point.Rotation;
        if (camera.Get<Camera>() is { } lens)
        {
            lens.IsFlat = true;
            lens.FlatSize = FlatSize;
        }
        FollowDestination(startPos, startRot);
    }

    public override void OnCamInvenTarget(ItemType type)
    {
        dumIndex = (int)type;
        isMoving = true;
        LockAction?.Invoke(true);
    }

    public override void OnCamFreeTarget()
    {
        isMoving = false;
        LockAction?.Invoke(false);
    }

    protected override void OnFrame()
    {
        if (!dummyObject || !m_trMainCam)
            return;
        var places = dummyObject.dummyList;
        if (!isMoving && places is [{ } first, ..])
            FollowDestination(first.Position, first.Rotation);
        else if (!isMoving || dumIndex >= places.Length)
            FollowObject(startPos, startRot);
        else if (places[dumIndex] is { } place)
            FollowObject(place.Position, place.Rotation);
    }

    /// <summary>Fast at first, slower near the end.</summary>
    void FollowObject(Vector3 pos, Quaternion rot)
    {
        var part = Math.Min(1, Speed * Time.Delta);
        Place(Vector3.Lerp(m_trMainCam!.Position, pos, part), Quaternion.Slerp(m_trMainCam.Rotation, rot, part));
    }

    /// <summary>Goes there at once, and rests.</summary>
    void FollowDestination(Vector3 pos, Quaternion rot)
    {
        dummyObject = null;
        Place(pos, rot);
    }

    void Place(Vector3 pos, Quaternion rot)
    {
        m_trMainCam!.Position = pos;
        m_trMainCam.Rotation = rot;
    }
}
