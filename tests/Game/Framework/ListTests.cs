using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.Tests;

public sealed class ListTests : IDisposable
{
    const float Height = 100;

    readonly World world = new();
    readonly ScrollView scroll;
    readonly GameObject template;

    public ListTests()
    {
        var canvas = RectTransform.Create("Canvas");
        canvas.GameObject.Add<Canvas>();
        scroll = new GameObject("List", canvas).Add<ScrollView>();
        ((RectTransform)scroll.Transform).Size = new(300, 4 * Height);
        scroll.Content = (RectTransform)new GameObject("Content", scroll.Transform).Transform;
        template = new GameObject("Row", canvas);
        ((RectTransform)template.Transform).Size = new(Height, Height);
        template.Add<NumberRow>();
        template.SetActive(false);
    }

    public void Dispose() => world.Dispose();

    sealed class NumberRow : BaseScrollItem
    {
        public override void SetInfo<T>(T data, IScrollReceiver? receiver) => itemIDX = Convert.ToInt64(data);

        public bool IsChosen => selectObject!.ActiveSelf;

        protected override void OnCreate() => selectObject ??= new GameObject("Mark", Transform);
    }

    List<NumberRow> Rows => scroll.Content.GameObject.GetAllBelow<NumberRow>();

    long[] Shown => [.. Rows.Select(r => r.ITEM_IDX).Order()];

    /// <summary>What a player would see in the window, by where the rows stand.</summary>
    void AssertInPlace()
    {
        foreach (var row in Rows)
            Assert.Equal(new Vector2((row.ITEM_IDX - 1) % 3 * Height, -((row.ITEM_IDX - 1) / 3) * Height), row.Owner.AnchoredPosition);
    }

    [Fact]
    public void A_thousand_rows_pass_by_on_fifteen_objects_and_stay_chosen()
    {
        var list = new HScrollViewListener<long>();
        list.OnScrollInit(scroll, template, 3, 4);
        list.OnScrollEnter([.. Enumerable.Range(1, 1000).Select(i => (long)i)]);
        list.AddMultiSelect(2);
        list.AddMultiSelect(500);
        list.SetMultiTarget(3);
        list.RefreshMultiSelect();
        Assert.Equal(15, scroll.Content.ChildCount);
        Assert.Equal(334 * Height, scroll.Content.Size.Y);

        foreach (var line in (int[])[1, 2, 30, 166, 165, 3, 0])
        {
            scroll.Content.AnchoredPosition = new(0, line * Height + 1);
            list.OnUpdate();

            Assert.Equal(Enumerable.Range(line * 3 + 1, 15).Select(i => (long)i), Shown);
            AssertInPlace();
            Assert.All(Rows, row => Assert.Equal(row.ITEM_IDX is 2 or 500, row.IsChosen));
        }
        Assert.Equal(15, scroll.Content.ChildCount);
        Assert.Equal(3, list.GetCountMultiSelect());
    }

    [Fact]
    public void Rows_without_data_hide_and_the_same_list_can_be_shown_again()
    {
        var list = new HScrollViewListener<long>();
        list.OnScrollInit(scroll, template, 3, 4);
        List<long> data = [1, 2, 3, 4, 5, 6, 7];
        list.OnScrollEnter(data);
        Assert.Equal(7, Rows.Count);

        scroll.Content.AnchoredPosition = new(0, 250); // it fits: there is nothing to see below
        list.OnUpdate();
        Assert.Equal(default, scroll.Content.AnchoredPosition);

        data.RemoveRange(4, 3);
        list.OnScrollEnter(data);
        Assert.Equal([1, 2, 3, 4], Shown);
    }

    [Fact]
    public void A_paged_list_can_be_flung_over_several_pages()
    {
        scroll.Horizontal = true;
        var list = new HScrollViewController<long>();
        list.OnInit(scroll, template);
        list.OnEnter([.. Enumerable.Range(0, 50).Select(i => (long)i)]);

        foreach (var first in (int[])[3, 21, 48, 6, 0])
        {
            scroll.Content.AnchoredPosition = new(-first * Height, 0);
            list.OnUpdate();
            for (var i = first; i < Math.Min(first + 3, 50); i++)
                Assert.Contains(Rows, r => r.ITEM_IDX == i && r.Owner.AnchoredPosition.X == i * Height);
        }
    }
}
