namespace Engine.Core;

/// <summary>One of the steps that components get, for <see cref="StepList{T}"/>.</summary>
interface IStep
{
    static abstract void Run(Component component);

    /// <summary>Where the component keeps its place in the list.</summary>
    static abstract ref int Slot(Component component);
}

readonly struct FrameStep : IStep
{
    public static void Run(Component component) => component.RunFrame();
    public static ref int Slot(Component component) => ref component.FrameSlot;
}

readonly struct PhysicsStep : IStep
{
    public static void Run(Component component) => component.RunPhysicsStep();
    public static ref int Slot(Component component) => ref component.PhysicsSlot;
}

readonly struct LateStep : IStep
{
    public static void Run(Component component) => component.RunLateFrame();
    public static ref int Slot(Component component) => ref component.LateSlot;
}

/// <summary>
/// The active components that have a step of one kind, by the order of their classes, then of their start. Coming and
/// going while the list runs is normal: who comes waits for the next run, who goes gets no step any more.
/// </summary>
sealed class StepList<T> where T : struct, IStep
{
    sealed class Row(int order)
    {
        public readonly int Order = order;
        public Component?[] Items = new Component?[16];
        public int Count;
        public int Holes;
    }

    readonly List<Row> rows = [];

    public void Add(Component component)
    {
        ref var slot = ref T.Slot(component);
        if (slot >= 0)
            return;
        var row = RowOf(component.Class.Order);
        if (row.Count == row.Items.Length)
            Array.Resize(ref row.Items, row.Count * 2);
        slot = row.Count;
        row.Items[row.Count++] = component;
    }

    public void Remove(Component component)
    {
        ref var slot = ref T.Slot(component);
        if (slot < 0)
            return;
        var row = RowOf(component.Class.Order);
        row.Items[slot] = null;
        row.Holes++;
        slot = -1;
    }

    public void Run()
    {
        for (var r = 0; r < rows.Count; r++)
        {
            var row = rows[r];
            Close(row);
            var count = row.Count;
            for (var i = 0; i < count; i++)
                i = RunFrom(row, i, count);
            r = rows.IndexOf(row); // a first component with an earlier order may have come
        }
    }

    /// <summary>Runs up to the end or to the first that throws, and answers which one that was.</summary>
    static int RunFrom(Row row, int i, int count)
    {
        Component? current = null;
        try
        {
            for (; i < count; i++)
                if ((current = row.Items[i]) is not null)
                    T.Run(current);
        }
        catch (Exception e)
        {
            current!.Report(e);
        }
        return i;
    }

    static void Close(Row row)
    {
        if (row.Holes == 0)
            return;
        var to = 0;
        for (var from = 0; from < row.Count; from++)
            if (row.Items[from] is { } component)
            {
                T.Slot(component) = to;
                row.Items[to++] = component;
            }
        Array.Clear(row.Items, to, row.Count - to);
        row.Count = to;
        row.Holes = 0;
    }

    Row RowOf(int order)
    {
        var i = 0;
        while (i < rows.Count && rows[i].Order < order)
            i++;
        if (i == rows.Count || rows[i].Order != order)
            rows.Insert(i, new(order));
        return rows[i];
    }
}
