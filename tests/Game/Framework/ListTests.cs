using System.Numerics;
using System.Reflection;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;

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
        public override void SetInfo<T>(T data, IScrollReceiver? receiver) => itemIDX = long.Parse($"{data}");

        public bool IsChosen => selectObject!.ActiveSelf;

        protected override void OnCreate() => selectObject ??= new GameObject("Mark", Transform);
    }

    List<NumberRow> Rows => scroll.Content.GameObject.GetAllBelow<NumberRow>();

    long[] Shown => [.. Rows.Select(r => r.ITEM_IDX).Order()];

    /// <summary>What a player would see in the window, by where the rows stand.</summary>
    void AssertInPlace()
    {
        foreach (var row in Rows)
        {
            var (line, inLine) = Math.DivRem(row.ITEM_IDX - 1, 3);
            Assert.Equal(new Vector2(inLine * Height, -line * Height), row.Owner.AnchoredPosition);
        }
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
            world.Step(0);

            Assert.Equal(Enumerable.Range(line * 3 + 1, 15).Select(i => (long)i), Shown);
            AssertInPlace();
            Assert.All(Rows, row => Assert.Equal(row.ITEM_IDX is 2 or 500, row.IsChosen));
        }
        Assert.Equal(15, scroll.Content.ChildCount);
        Assert.Equal(3, list.GetCountMultiSelect());
    }

    [Fact]
    public void A_row_is_found_by_what_it_shows()
    {
        var list = new VScrollViewController<long>();
        list.OnInit(scroll, template, 3, 4);
        list.OnEnter([.. Enumerable.Range(1, 30).Select(i => (long)i)]);
        scroll.Content.AnchoredPosition = new(0, Height + 1); // the first three rows now show the sixth line
        list.OnUpdate([17], 0);

        Assert.Equal((1, 0), (list.GetScrollItemIndexByIdx(17), list.GetScrollItemIndexByIdx(2)));
        Assert.Equal(16, list.GetItemDataIndex(1));
        Assert.Equal([true, false, null], ((long[])[17, 18, 2]).Select(shown => list.SetShowSelectIndex(shown)?.ActiveSelf));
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
        world.Step(0);
        Assert.Equal(default, scroll.Content.AnchoredPosition);

        data.RemoveRange(4, 3);
        list.OnScrollEnter(data);
        Assert.Equal([1, 2, 3, 4], Shown);
    }

    [Theory]
    [InlineData(2, 27, 2)]
    [InlineData(6, 27, 5)] // its last line has gone
    [InlineData(6, 9, 0)] // now it fits the window
    public void A_list_stays_where_it_is_when_something_leaves_it(int line, int left, int expected)
    {
        var data = Enumerable.Range(1, 30).Select(i => (long)i).ToList();
        var list = Open(data);
        scroll.Content.AnchoredPosition = new(0, line * Height);
        world.Step(0);

        data.RemoveRange(left, 30 - left);
        list.OnRefresh();
        world.Step(0);

        Assert.Equal(expected * Height, scroll.Content.AnchoredPosition.Y);
        Assert.Equal(Enumerable.Range(expected * 3 + 1, left - expected * 3).Take(15).Select(i => (long)i), Shown);
    }

    ClaimList<long> Open(List<long> data)
    {
        var list = new ClaimList<long>();
        const BindingFlags wired = BindingFlags.Instance | BindingFlags.NonPublic;
        typeof(BaseInventoryModule<long>).GetField("scrollRect", wired)!.SetValue(list, scroll);
        typeof(BaseInventoryModule<long>).GetField("resource", wired)!.SetValue(list, template);
        list.OnEnter(() => data);
        list.OnRefresh();
        return list;
    }

    [Fact]
    public void A_list_fills_its_window_whatever_happens_to_that()
    {
        var list = Open([.. Enumerable.Range(1, 90).Select(i => (long)i)]);
        var window = (RectTransform)scroll.Transform;
        scroll.GameObject.SetActive(false);
        scroll.Content.AnchoredPosition = new(0, 10 * Height);
        world.Step(0);
        scroll.GameObject.SetActive(true);
        AssertFilled(first: 31, rows: 15);

        window.Size = new(300, 7 * Height);
        AssertFilled(first: 1, rows: 24);

        window.Size = new(500, 7 * Height);
        AssertFilled(first: 1, rows: 40);

        list.OnDispose();
        scroll.Content.AnchoredPosition = new(0, 5 * Height);
        world.Step(0);
        Assert.DoesNotContain(Rows, row => row.Alive);

        void AssertFilled(int first, int rows)
        {
            world.Step(0);
            Assert.Equal(Enumerable.Range(first, rows).Select(i => (long)i), Shown);
        }
    }

    [Fact]
    public void A_row_that_a_lesson_has_lifted_out_is_kept()
    {
        var list = new HScrollViewListener<long>();
        list.OnScrollInit(scroll, template, 3, 4);
        list.OnScrollEnter([1, 2, 3, 4]);
        var lifted = Rows.Single(row => row.ITEM_IDX == 2);

        lifted.Owner.SetParent(scroll.Transform.Parent, keepWorld: true);
        lifted.Owner.AnchoredPosition = new(-400, 300);
        list.OnScrollRefresh();

        Assert.True(lifted.GameObject.ActiveInHierarchy);
        Assert.Equal(2, lifted.ITEM_IDX);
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

    [Fact]
    public void As_many_rows_stand_in_a_line_as_fit_the_window()
    {
        var list = new MultiScrollViewListener<long>();
        list.OnScrollInit(scroll, template);
        list.OnScrollEnter([.. Enumerable.Range(1, 300).Select(i => (long)i)]);
        var objects = scroll.Content.ChildCount;

        list.OnMovePosition(150);
        world.Step(0);

        Assert.Equal((100 * Height, objects), (scroll.Content.Size.Y, scroll.Content.ChildCount));
        Assert.Equal(Enumerable.Range(46 * 3 + 1, objects).Select(i => (long)i), Shown);
        AssertInPlace();
    }

    sealed class Numbered(long number) : BaseScrollData
    {
        public override string ToString() => $"{number}";
    }

    [Fact]
    public void Each_tab_of_a_list_has_its_own_rows()
    {
        const BindingFlags wired = BindingFlags.Instance | BindingFlags.NonPublic;
        var controller = new ScrollController();
        typeof(ScrollController).GetField("ItemReousrce", wired)!.SetValue(controller, template);
        typeof(ScrollController).GetField("scrollView", wired)!.SetValue(controller, scroll);
        scroll.GameObject.SetActive(false);
        var tabs = scroll.GameObject.Add<UIScrollViewHandler>();
        typeof(UIScrollViewHandler).GetField("controller", wired)!.SetValue(tabs, controller);
        scroll.GameObject.SetActive(true);
        tabs.AddList([new Numbered(1), new Numbered(2)], 1);
        tabs.Add(new Numbered(7), 2);

        tabs.Refresh(1);
        Assert.Equal([1, 2], Shown);
        tabs.ChangeTap(2);
        Assert.Equal([7], Shown);
        tabs.ReplaceList([new Numbered(8), new Numbered(9)], 2);
        tabs.Refresh(2);
        Assert.Equal([8, 9], Shown);
    }

    sealed class Paragraph : TextScrollItemBase
    {
        float height;

        public override void SetInfo<T>(T info) => height = Convert.ToSingle(info);

        public override float GetHeight() => height;
    }

    [Fact]
    public void Entries_of_different_heights_stand_on_each_other_and_are_used_again()
    {
        template.Add<Paragraph>();
        var grid = scroll.GameObject.Add<TextScrollContentsGrid>();
        grid.Contents = scroll.Content;
        grid.Resource = template;
        grid.Padding = 10;

        grid.ShowTextScroll([5, 5, 5]);
        grid.ShowTextScroll([40, 100]);
        world.Step(0);

        Assert.Equal([0, 50], scroll.Content.GameObject.GetAllBelow<Paragraph>().Select(entry => entry.Transform.LocalPosition.Y));
        Assert.Equal((160, 3), (scroll.Content.Size.Y, scroll.Content.ChildCount));
    }
}
