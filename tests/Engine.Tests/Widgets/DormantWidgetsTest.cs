/*
 * Sets values on widgets under an inactive tab, then activates the tab, runs one frame and
 * compares what is shown with what was set. The list test repeats this with a jump made while the
 * tab is hidden again. The last test applies the same comparison to clones, which have to show the
 * values of the widget they were copied from. Hundred supplies the list with its rows.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

/// <summary>Tests widgets that are filled before they are first shown, as in tabs and dialogs.</summary>
public class DormantWidgetsTest
{
    [Fact]
    public void A_list_filled_while_hidden_shows_its_rows_when_it_appears()
    {
        using var stage = new Stage();
        var tab = new SceneObject("tab");
        tab.Transform.Stretch();
        tab.SetActive(false);
        var list = stage.Make<RecyclingList>(600, 500, tab);
        var template = new SceneObject("row").AddComponent<RecyclingCell>();
        // The template itself stays hidden, but the views made from it have to be active.
        template.SceneObject.SetActive(false);
        list.Delegate = new Hundred(template);
        list.Reload();
        tab.SetActive(true);
        stage.App.Frame();
        // Five rows of 100 fill the height of 500. Row 5 begins exactly at the lower edge and
        // counts as visible too.
        Assert.Equal([0, 1, 2, 3, 4, 5], list.VisibleViews.Where(view => view.SceneObject.ActiveInHierarchy).Select(view => view.DataIndex));
        list.ScrollPosition = 1000;
        Assert.Equal(1000, list.ScrollPosition);
        // Row 10 begins at 10 x 100 = 1000, the new top of the view.
        Assert.Equal(10, list.ViewAt(10)!.DataIndex);
        tab.SetActive(false);
        // The jump happens while nothing can be seen and has to hold until the tab returns.
        list.JumpTo(50);
        tab.SetActive(true);
        stage.App.Frame();
        Assert.Equal(50, list.ViewAt(50)!.DataIndex);
        Assert.Empty(stage.App.Log.Errors);
    }

    [Fact]
    public void Widgets_keep_values_that_were_set_while_they_were_hidden()
    {
        using var stage = new Stage();
        var tab = new SceneObject("tab");
        tab.Transform.Stretch();
        tab.SetActive(false);
        var slider = stage.Make<Slider>(400, 72, tab);
        var choice = stage.Make<DropDown>(400, 96, tab);
        var field = stage.Make<InputField>(400, 96, tab);
        var bar = stage.Make<ProgressBar>(400, 40, tab);
        var view = stage.Make<ScrollView>(400, 300, tab);
        var button = stage.Make<Button>(300, 100, tab);
        slider.Value = 0.25f;
        choice.Options = ["One", "Two"];
        choice.Index = 1;
        field.Text = "Mara";
        bar.Value = 0.5f;
        // Without its LayoutItem, the content keeps the height set by hand. A height of 900 in a
        // view of 300 leaves 600 to scroll, of which 0.5 is the middle.
        view.Content.SceneObject.Destroy(view.Content.SceneObject.GetComponent<LayoutItem>()!);
        view.Content.SizeDelta = new Vector2(0, 900);
        view.VerticalPosition = 0.5f;
        button.IsInteractable = false;
        tab.SetActive(true);
        stage.App.Frame();
        Assert.Equal((0.25f, 0.25f), (slider.Value, slider.Knob.AnchorMin.X));
        Assert.Equal("Two", choice.Label.Text);
        Assert.Equal(("Mara", "Mara"), (field.Text, field.Label.Text));
        // A visible bar would still be moving towards its value after one frame, but this one
        // already shows it in full.
        Assert.Equal(0.5f, bar.Bar.Fill);
        Assert.Equal(0.5f, view.VerticalPosition, 3);
        Assert.True(button.GetComponent<CanvasGroup>()!.IsPale);
        Assert.Empty(stage.App.Log.Errors);
    }

    [Fact]
    public void Copies_of_widgets_keep_their_values()
    {
        using var stage = new Stage();
        var slider = stage.Make<Slider>(400, 72);
        slider.Value = 0.75f;
        var choice = stage.Make<DropDown>(400, 96);
        choice.Options = ["One", "Two"];
        choice.Index = 1;
        var field = stage.Make<InputField>(400, 96);
        field.Text = "Mara";
        // Each call of Clone makes another copy, so value and knob are read from two different
        // ones.
        Assert.Equal((0.75f, 0.75f), (slider.SceneObject.Clone().GetComponent<Slider>()!.Value, slider.SceneObject.Clone().GetComponent<Slider>()!.Knob.AnchorMin.X));
        var second = choice.SceneObject.Clone().GetComponent<DropDown>()!;
        second.Options.Add("Three");
        // The copy has a list of options of its own: adding a third leaves the original with two.
        Assert.Equal(("Two", 2), (second.Label.Text, choice.Options.Count));
        Assert.Equal("Mara", field.SceneObject.Clone().GetComponent<InputField>()!.Text);
    }

    /// <summary>
    /// A list of 100 rows, each 100 high, which all use the given template.
    /// </summary>
    private sealed class Hundred(RecyclingCell template) : IListDelegate
    {
        public int GetNumberOfCells(RecyclingList list) => 100;

        public float GetCellViewSize(RecyclingList list, int dataIndex) => 100;

        public RecyclingCell GetCellView(RecyclingList list, int dataIndex, int cellIndex) => list.GetCellView(template);
    }
}
