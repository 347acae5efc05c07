using Engine.Core;
using Game.App;

namespace Game.Tests;

public class FactoryTests
{
    [ByName("Command.Sample")]
    sealed class Sample(int size)
    {
        public readonly int Size = size;

        static string Twice(string word) => word + word;
    }

    [Fact]
    public void Only_marked_classes_can_be_had_by_name()
    {
        AbstractFactory.Add(typeof(Sample).Assembly);

        Assert.Equal(3, ((Sample)AbstractFactory.InvokeFieldInfo("Command.Sample", out var fields, 3)).Size);
        Assert.Equal(nameof(Sample.Size), Assert.Single(fields).Name);
        Assert.Equal("hoho", AbstractFactory.Invoke<string>("Command.Sample", "Twice", "ho"));
        Assert.Throws<ArgumentException>(() => AbstractFactory.Invoke("System.Diagnostics.Process"));
        Assert.Throws<ArgumentException>(() => AbstractFactory.Invoke(typeof(JsonParam).FullName!, ""));
    }

    [Fact]
    public void Children_are_found_in_the_order_of_the_tree_unless_they_are_hidden()
    {
        using var world = new World();
        var top = new GameObject("A");
        var b = new GameObject("B", top.Transform);
        new GameObject("B", top.Transform).SetActive(false);
        var deep = new GameObject("A", b.Transform);

        Assert.Equal([top, b, deep], GameObjectFactory.FindChildGameObjects(top, "B", "A"));
        Assert.Equal(deep, GameObjectFactory.FindChildGameObject(b, "A"));
        Assert.Null(GameObjectFactory.FindChildGameObject(null, "A"));
    }
}
