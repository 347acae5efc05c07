using System.Collections;
using System.Numerics;
using Engine.Core;

namespace Tools.Bench.Core;

/// <summary>The frame, and copies of trees.</summary>
sealed class CoreBench : IBench
{
    const float Frame = 1 / 30f;

    public string Name => "core";

    public IEnumerable<Row> Rows
    {
        get
        {
            yield return Idle();
            yield return Steady();
            yield return Copy();
        }
    }

    // ---- A frame in which nothing happens

    // Several classes, as in a game: the compiler can't guess which method comes next.
    sealed class Idler<T> : Component
    {
        protected override void OnFrame() { }
    }

    abstract class Bare
    {
        public abstract void OnFrame();
    }

    sealed class Bare<T> : Bare
    {
        public override void OnFrame() { }
    }

    static Ratio Idle()
    {
        var world = new World();
        var bare = new Bare[5000];
        for (var i = 0; i < bare.Length; i++)
            bare[i] = AddIdler(new GameObject(), i);
        return new("a frame of 5,000 idle components", 3, () => world.Step(Frame), "5,000 virtual calls", () =>
        {
            foreach (var one in bare)
                one.OnFrame();
        });
    }

    static Bare AddIdler(GameObject to, int index)
    {
        switch (index % 4)
        {
            case 0: to.Add<Idler<byte>>(); return new Bare<byte>();
            case 1: to.Add<Idler<short>>(); return new Bare<short>();
            case 2: to.Add<Idler<int>>(); return new Bare<int>();
            default: to.Add<Idler<long>>(); return new Bare<long>();
        }
    }

    // ---- A frame in which the usual things happen

    sealed class Mover : Component
    {
        protected override void OnFrame()
        {
            Transform.LocalPosition += new Vector3(0.1f, 0, 0);
            Transform.LocalYaw += 1;
        }

        protected override void OnLateFrame() => Transform.GetChild(0).LookAt(Transform.Position);
    }

    static Bytes Steady()
    {
        var world = new World();
        for (var i = 0; i < 5000; i++)
            AddIdler(new GameObject(), i);
        for (var i = 0; i < 500; i++)
            new GameObject("child", new GameObject().Add<Mover>().Transform);
        var host = new GameObject().Add<Idler<byte>>();
        foreach (var wait in new[] { Wait.Frame, Wait.EndOfFrame, Wait.Seconds(0.2f), Wait.Until(() => false) })
            for (var i = 0; i < 50; i++)
                host.StartRoutine(Repeat(wait));
        return new("a frame of 5,000 components, 500 moving, 200 routines", 0, () => world.Step(Frame));

        static IEnumerator Repeat(Wait wait)
        {
            while (true)
                yield return wait;
        }
    }

    // ---- Copies

    enum Look { Plain, Bold }

    sealed class Part : Component
    {
        public int Count;
        public float Size;
        public bool IsShown;
        public string Title = "";
        public string? Note;
        public Vector2 Offset;
        public Vector4 Color;
        public Look Look;
        public Part? Next;
        public GameObject? Icon;
        public Transform? Anchor;
        public List<Part> Others = [];
    }

    static Ratio Copy()
    {
        _ = new World();
        var template = Build();
        GameObject? made = null;
        return new("copying a tree of 200 objects", 2, () => made = EngineObject.Instantiate(template),
            "building it by hand", () => made = Build())
        {
            CleanUp = () => EngineObject.DestroyNow(made),
        };
    }

    /// <summary>A screen with 9 lists of 21 entries and a title bar each, as code would make it.</summary>
    static GameObject Build()
    {
        var root = new GameObject("Screen");
        var before = Fill(root, null);
        for (var i = 0; i < 9; i++)
        {
            var list = new GameObject("List", root.Transform);
            before = Fill(list, before);
            for (var j = 0; j < 21; j++)
                before = Fill(new GameObject("Entry", list.Transform), before);
        }
        return root;
    }

    static Part Fill(GameObject made, Part? before)
    {
        var part = made.Add<Part>();
        part.Count = 3;
        part.Size = 1.5f;
        part.IsShown = true;
        part.Title = "title";
        part.Note = "note";
        part.Offset = new(1, 2);
        part.Color = new(1, 0.5f, 0, 1);
        part.Look = Look.Bold;
        part.Next = before;
        part.Icon = made;
        part.Anchor = made.Transform.Parent;
        if (before is not null)
            part.Others.Add(before);
        return part;
    }
}
