using Engine.Space;

namespace Game.Stage;

/// <summary>
/// Who passed through a gate: the gate's own volume, the volume that came through, whether from the front, and the gate's
/// number.
/// </summary>
public sealed class TriggerEvent4
{
    Action<Collider, Collider, bool, int>? listeners;

    public void Add(Action<Collider, Collider, bool, int> listener) => listeners += listener;

    public void Remove(Action<Collider, Collider, bool, int> listener) => listeners -= listener;

    public void Raise(Collider gate, Collider guest, bool isFromFront, int index) =>
        listeners?.Invoke(gate, guest, isFromFront, index);
}
