/*
 * Writes small XML layouts into a temporary folder, builds objects from them with a LayoutStore
 * and checks the resulting parts, values, handlers and reported problems. The Sample classes
 * further down are the component types that the layouts name; their fields are filled from
 * elements with a matching id. Problems collect in the store instead of being thrown, so the tests
 * for valid layouts assert that the list is empty before they look at the objects.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public sealed class LayoutStoreTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("layouts").FullName;
    private readonly EngineApp _app = new(new HeadlessHost());
    private readonly LayoutStore _layouts;

    public LayoutStoreTest()
    {
        _app.Log.ToConsole = false;
        _layouts = new LayoutStore(_app, new AssetFolder(_folder), new ValueReader(_app.Styles, _app.Sprites));
        // Makes the Sample classes of this assembly known by name; it has to happen before a
        // layout that uses them is created.
        _layouts.Types.Add(typeof(LayoutStoreTest).Assembly);
    }

    [Fact]
    public void Layout_files_set_parts_values_and_event_handlers()
    {
        Write("Shop", """
            <Object class="SampleShop" Limit="7" w="400" h="300">
              <Panel id="Box" left="10" right="20" top="5" h="50" opacity="0.5"/>
              <Object id="Rows"/><Object id="Rows" active="false"/>
              <Object class="SampleControl" id="Control" pressed="OnPressed(12)" target="Box"/>
              <Record in="Looks" name="open" parts="Box, Rows"><Record in="Inner" name="half"/></Record>
            </Object>
            """);
        var shop = _layouts.Create<SampleShop>("Shop");
        Assert.Empty(_layouts.Problems);
        Assert.Equal(7, shop.Limit);
        // The left and right margins stretch the box: 400 - 10 - 20 = 370.
        Assert.Equal(new Vector2(370, 50), shop.Box.Transform.Size);
        // The origin is the centre of the shop and y points up. The box spans x 10 to 380, so its
        // centre is 195 - 200 = -5; vertically it is 150 - 5 - 25 = 120.
        Assert.Equal(new Vector2(-5, 120), new Vector2(shop.Box.Transform.Position.X, shop.Box.Transform.Position.Y));
        // Two elements share the id Rows and fill the array in document order.
        Assert.Equal([true, false], shop.Rows.Select(r => r.ActiveSelf));
        // The parts attribute names Box and Rows, and Rows stands for both of its objects, which
        // makes three.
        Assert.Equal(3, shop.Looks.Single().Parts.Count);
        Assert.Equal("half", shop.Looks[0].Inner.Single().Name);
        Assert.Same(shop.Box.SceneObject, shop.Control.Target);
        shop.Control.Pressed!.Invoke();
        Assert.Equal(12, shop.LastPressed);

        // A second instance of the same layout needs its own objects, and its handlers and records
        // must refer to those and not to the first instance's.
        var second = _layouts.Create<SampleShop>("Shop");
        second.Control.Pressed!.Invoke();
        Assert.Equal(12, second.LastPressed);
        Assert.NotSame(shop.Box, second.Box);
        Assert.NotSame(shop.Looks[0].Parts[0], second.Looks[0].Parts[0]);
    }

    [Fact]
    public void Child_elements_are_placed_in_the_slots_of_frames_and_widgets()
    {
        // A file in UI/Widgets can be used as an element by its name, here Tag. Its slot takes
        // half of 80 by 30, which gives Inner the size 40 by 15 checked below.
        Write("UI/Widgets/Tag", """<Panel w="80" h="30"><Object name="Dot" w="4" h="4"/><Slot w="50%" h="50%"/></Panel>""");
        Write("Frame", """<Object><Object id="Box"><Slot/></Object><Object id="Foot"><Slot name="foot"/></Object></Object>""");
        // Tag goes to the frame's unnamed slot and Last to the one named foot. Dot.active sets an
        // attribute on a part inside the widget.
        Write("Dialog", """
            <Dialog class="SampleDialog" frame="Frame">
              <Tag id="First" Dot.active="false"><Object id="Inner"/></Tag>
              <Object slot="foot" id="Last"/>
            </Dialog>
            """);
        var dialog = _layouts.Create<SampleDialog>("Dialog");
        Assert.Empty(_layouts.Problems);
        // The direct parent is the slot object itself; the object around the slot is one level
        // higher.
        Assert.Equal("Box", dialog.First.SceneObject.Parent!.Parent!.Name);
        Assert.Equal("Foot", dialog.Last.Parent!.Parent!.Name);
        Assert.Equal(new Vector2(40, 15), dialog.Inner.Size);
        Assert.False(dialog.First.SceneObject.Find("Dot")!.ActiveSelf);
        // The id comes from the frame, yet it fills a field of the class that uses the frame.
        Assert.Equal("Box", dialog.Box.Name);
    }

    [Fact]
    public void A_custom_class_can_replace_an_engine_class_in_layouts()
    {
        Write("Sign", """<Object class="SampleSign"><Text id="Line" text="Hi"/><SampleMovingText id="Moving" text="Ho"/></Object>""");
        var sign = _layouts.Create<SampleSign>("Sign");
        Assert.Empty(_layouts.Problems);
        // The Text element yields SampleText because of its LayoutName attribute, although the
        // engine's own class for it is Label.
        Assert.Equal(typeof(SampleText), sign.Line.GetType());
        Assert.Equal("Hi", sign.Line.Text);
        Assert.Equal("Ho", sign.Moving.Text);
    }

    [Fact]
    public void Features_can_define_their_own_widgets_and_styles()
    {
        Write("UI/Cup/Styles", """<Styles><Surface name="gold" base="row" radius="7"/><Text name="rank" face="title" size="50"/></Styles>""");
        Write("UI/Cup/Place", """<Panel class="SamplePlace" style="gold" w="300" h="100"><Text id="Amount" style="rank"/></Panel>""");
        Write("UI/Cup/Row", """<Panel style="gold" w="80" h="30"><Text name="Amount" style="rank"/></Panel>""");
        const string Body = """
            <Object class="SampleCup">
              <Row><Cup.Place id="First" Amount.text="5"/></Row>
              <Cup.Row class="SamplePlace" id="Second" Amount.style.size="20" style.radius="9" style.face="#FF0000 #00FF00" Amount.id="Score"/>
            </Object>
            """;
        // Inside UI/Cup the widget can be named without its folder, elsewhere it needs the prefix.
        // Cup.Row keeps the prefix in both files, because plain Row must remain the engine's
        // layout group even next to a widget file of that name.
        Write("UI/Cup/Board", Body.Replace("Cup.Place", "Place", StringComparison.Ordinal));
        Write("UI/Board", Body);
        foreach (string name in new[] { "UI/Cup/Board", "UI/Board" })
        {
            var cup = _layouts.Create<SampleCup>(name);
            Assert.Empty(_layouts.Problems);
            Assert.Equal(("5", 50), (cup.First.Amount.Text, cup.First.Amount.Style.Size));
            Assert.NotNull(cup.First.SceneObject.Parent!.GetComponent<Row>());
            // Amount.id gives the widget's text a second role: it fills Score of the cup and is
            // still the Amount of its own SamplePlace.
            Assert.Same(cup.Score, cup.Second.Amount);
            // Overriding the size to 20 keeps the face inherited from the rank style.
            Assert.Equal((20, "title"), (cup.Score.Style.Size, cup.Score.Style.Face));
            var (plain, own) = (cup.First.GetComponent<Panel>()!.Style, cup.Second.GetComponent<Panel>()!.Style);
            // The override of 9 applies to one panel only: the other keeps 7 from the gold style,
            // and values that aren't overridden stay equal.
            Assert.Equal((7, 9, plain.ShadowBlur), (plain.Radius, own.Radius, own.ShadowBlur));
            Assert.Equal(new SkiaSharp.SKColor(255, 0, 0), own.Face[0]);
        }
    }

    [Fact]
    public void A_handler_required_by_a_frame_is_reported_missing_in_the_layout_that_uses_the_frame()
    {
        Write("Frame", """<Object><Object class="SampleControl" pressed="Close"/><Slot/></Object>""");
        Write("Bad", "<Object>\n<Object class=\"SampleShop\" frame=\"Frame\" limits=\"2\"/>\n<Object frame=\"Fram\"/></Object>");
        Write("Ring", "<Object><Object frame=\"Ring\"/></Object>");
        _layouts.Create("Bad");
        // The frame can't know which class will use it, so the missing Close method is blamed on
        // the element with the frame attribute and not on Frame.xml.
        Assert.Contains(_layouts.Problems, p => p.Line == 2 && p.Message.Contains("'Close'", StringComparison.Ordinal) && p.File.EndsWith("Bad.xml", StringComparison.Ordinal));
        Assert.Contains(_layouts.Problems, p => p.Message.Contains("did you mean 'Limit'?", StringComparison.Ordinal));
        Assert.Contains(_layouts.Problems, p => p.Line == 3 && p.Message.Contains("no layout 'Fram'", StringComparison.Ordinal));
        Assert.DoesNotContain(_layouts.Problems, p => p.File.EndsWith("Frame.xml", StringComparison.Ordinal));
        _layouts.Create("Ring");
        // Problems accumulate over several calls, so the newest is the last. A layout that
        // includes itself has to end in a report, not in endless recursion.
        Assert.Contains("contains itself", _layouts.Problems[^1].Message, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("<Object>\n<Object top=\"5\" y=\"3\" h=\"9\"/></Object>", 2, "y: 'top' already sets")]
    [InlineData("<Row>\n<Object left=\"5\" w=\"9\"/></Row>", 2, "left: has no effect, because the Row")]
    [InlineData("<Column fill=\"true\">\n<Object w=\"5\" h=\"9\"/></Column>", 2, "w: has no effect, because the Column")]
    [InlineData("<Row>\n<Object w=\"50%\" h=\"9\"/></Row>", 2, "w: percentages don't work in a Row")]
    [InlineData("<Object>\n<Panel style=\"row\" pressed=\"0.5\"/></Object>", 2, "pressed: this member of Panel can only be set by code")]
    [InlineData("<Object>\n<Object grow=\"1\"/></Object>", 2, "grow: only has an effect in a Row")]
    [InlineData("<Object>\n<Object left=\"1\" right=\"1\" w=\"5\"/></Object>", 2, "w: 'left' and 'right'")]
    [InlineData("<Object>\n<Panel style=\"row\" color=\"#FF0000\"/></Object>", 2, "color: a Panel gets its colours from its style")]
    [InlineData("<Object class=\"SampleDialog\"/>", 1, "no part for SampleDialog.First")]
    [InlineData("<Object class=\"SampleOwner\">\n<Object id=\"Hinnt\"/></Object>", 2, "SampleOwner has no field 'Hinnt'; did you mean 'Hint'?")]
    [InlineData("<Object class=\"SampleOwner\">\n<Object id=\"Row\" class=\"SampleControl\"/></Object>", 1, "'Row' has the type Component")]
    [InlineData("<Object>\n<Pannel/></Object>", 2, "'Pannel' is neither")]
    [InlineData("<Object>\n\n<Panel colour=\"red\"/></Object>", 3, "no such member")]
    [InlineData("<Object>\n<Text color=\"rot\"/></Object>", 2, "'rot' is neither a named colour")]
    [InlineData("<Object>\n<Picture sprite=\"icons/none\"/></Object>", 2, "'icons/none' is missing")]
    [InlineData("<Object class=\"SampleControl\">\n<Object class=\"SampleControl\" pressed=\"OnNothing\"/></Object>", 2, "No class around this element has a method 'OnNothing'")]
    [InlineData("<Object>\n<Panel></Object>", 2, "does not match")]
    public void Layout_errors_are_reported_with_file_and_line(string text, int line, string message)
    {
        Write("Bad", text);
        _layouts.Create("Bad");
        // Other problems may be reported as well; one with this line, file and message is enough.
        Assert.Contains(_layouts.Problems, p => p.Line == line && p.Message.Contains(message, StringComparison.Ordinal) && p.File.EndsWith("Bad.xml", StringComparison.Ordinal));
    }

    public void Dispose()
    {
        // The app is disposed before the folder that its layouts were read from is deleted.
        _app.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Write(string name, string text)
    {
        // A name may contain folders: UI/Cup/Row becomes Row.xml in UI/Cup, and missing folders
        // are created first.
        string file = Path.Combine(_folder, name + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}

public sealed class SampleShop : Component
{
    public Panel Box = null!;
    public SceneObject[] Rows = [];
    public SampleControl Control = null!;
    /// <summary>
    /// Nullable and without an element in the Shop layout, which must not be reported as a problem;
    /// compare SampleDialog.First, whose absence is.
    /// </summary>
    public SceneObject? Missing;
    public int Limit;
    public List<SampleLook> Looks = [];
    public int LastPressed;

    /// <summary>
    /// Called from the layout by name with its argument, even though it is private.
    /// </summary>
    private void OnPressed(int number) => LastPressed = number;
}

/// <summary>
/// Filled from Record elements rather than from objects; the in attribute names the list that
/// receives the record, so records can nest through Inner.
/// </summary>
public sealed class SampleLook : ITemplateRecord
{
    public string Name = "";
    public List<SceneObject> Parts = [];
    public List<SampleLook> Inner = [];
}

public sealed class SampleControl : Component
{
    public LayoutCall? Pressed;
    public SceneObject? Target;
}

public sealed class SampleOwner : Component
{
    public SceneObject? Hint;
    /// <summary>
    /// Too general a type for the element in the error test, which expects a complaint about it.
    /// </summary>
    public Component? Row;
}

public sealed class SampleDialog : Component
{
    public Panel First = null!;
    public SceneObject Last = null!;
    public RectTransform Inner = null!;
    public SceneObject Box = null!;
}

[LayoutName("Text")]
public class SampleText : Label;

/// <summary>
/// Has no LayoutName of its own, so layouts use its class name.
/// </summary>
public sealed class SampleMovingText : SampleText;

public sealed class SampleSign : Component
{
    public SampleText Line = null!;
    public SampleMovingText Moving = null!;
}

public sealed class SamplePlace : Component
{
    public Label Amount = null!;
}

public sealed class SampleCup : Component
{
    public SamplePlace First = null!;
    public SamplePlace Second = null!;
    public Label Score = null!;
}
