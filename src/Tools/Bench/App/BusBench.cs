/*
 * Compares an event sent through the proxy with plain calls to the same 50 listeners, and measures
 * what one event allocates. Rows is an iterator, so the world, the proxy and the listeners are
 * made only once someone enumerates it.
 */
using Engine.Core;
using Game.App;

namespace Tools.Bench.App;

/// <summary>What it costs to tell the screens something.</summary>
sealed class BusBench : IBench
{
    const int Listeners = 50;

    public string Name => "bus";

    // Several classes, as in a game: the compiler can't guess which method comes next.
    sealed class Listener<T> : EventMessageHandler
    {
        /// <summary>
        /// Empty, so that the way to the listener is timed and not any work done there.
        /// </summary>
        public override void OnChangePlayerHP(float value, float maxValue) { }
    }

    public IEnumerable<Row> Rows
    {
        get
        {
            _ = new World();
            ComponentFactory.AddChildComponent<VezProxyManager>();
            var proxy = VezProxyManager.GetGameProxy()!;
            var listeners = new EventMessage[Listeners];
            for (var i = 0; i < Listeners; i++)
                listeners[i] = (i % 4) switch
                {
                    0 => new GameObject().Add<Listener<byte>>(),
                    1 => new GameObject().Add<Listener<short>>(),
                    2 => new GameObject().Add<Listener<int>>(),
                    _ => new GameObject().Add<Listener<long>>(),
                };
            yield return new Ratio($"one event to {Listeners} listeners", 2, () => proxy.OnChangePlayerHP(1, 2),
                $"{Listeners} virtual calls", CallAll);
            yield return new Bytes("what one event allocates", 0, () => proxy.OnChangePlayerHP(1, 2));

            // The other side of the ratio: the same listeners, called straight from an array with
            // no proxy between.
            void CallAll()
            {
                foreach (var listener in listeners)
                    listener.OnChangePlayerHP(1, 2);
            }
        }
    }
}
