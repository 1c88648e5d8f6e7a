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
        _layouts.Types.Add(typeof(LayoutStoreTest).Assembly);
    }

    [Fact]
    public void Parts_values_and_handlers_come_from_the_file()
    {
        Write("Shop", """
            <Object class="SampleShop" Limit="7" w="400" h="300">
              <Panel id="Box" left="10" right="20" top="5" h="50" color="#FF000080"/>
              <Object id="Rows"/><Object id="Rows" active="false"/>
              <Object class="SampleControl" id="Control" pressed="OnPressed(12)" target="Box"/>
              <Record in="Looks" name="open" parts="Box, Rows"><Record in="Inner" name="half"/></Record>
            </Object>
            """);
        var shop = _layouts.Create<SampleShop>("Shop");
        Assert.Empty(_layouts.Problems);
        Assert.Equal(7, shop.Limit);
        Assert.Equal(new Vector2(370, 50), shop.Box.Transform.Size);
        Assert.Equal(new Vector2(-5, 120), new Vector2(shop.Box.Transform.Position.X, shop.Box.Transform.Position.Y));
        Assert.Equal([true, false], shop.Rows.Select(r => r.ActiveSelf));
        Assert.Equal(3, shop.Looks.Single().Parts.Count);
        Assert.Equal("half", shop.Looks[0].Inner.Single().Name);
        Assert.Same(shop.Box.SceneObject, shop.Control.Target);
        shop.Control.Pressed!.Invoke();
        Assert.Equal(12, shop.LastPressed);

        var second = _layouts.Create<SampleShop>("Shop");
        second.Control.Pressed!.Invoke();
        Assert.Equal(12, second.LastPressed);
        Assert.NotSame(shop.Box, second.Box);
        Assert.NotSame(shop.Looks[0].Parts[0], second.Looks[0].Parts[0]);
    }

    [Fact]
    public void Frames_and_widgets_take_children_into_their_slots()
    {
        Write("UI/Widgets/Tag", """<Panel w="80" h="30"><Object name="Dot" w="4" h="4"/><Slot w="50%" h="50%"/></Panel>""");
        Write("Frame", """<Object><Object id="Box"><Slot/></Object><Object id="Foot"><Slot name="foot"/></Object></Object>""");
        Write("Dialog", """
            <Dialog class="SampleDialog" frame="Frame">
              <Tag id="First" Dot.active="false"><Object id="Inner"/></Tag>
              <Object slot="foot" id="Last"/>
            </Dialog>
            """);
        var dialog = _layouts.Create<SampleDialog>("Dialog");
        Assert.Empty(_layouts.Problems);
        Assert.Equal("Box", dialog.First.SceneObject.Parent!.Parent!.Name);
        Assert.Equal("Foot", dialog.Last.Parent!.Parent!.Name);
        Assert.Equal(new Vector2(40, 15), dialog.Inner.Size);
        Assert.False(dialog.First.SceneObject.Find("Dot")!.ActiveSelf);
        Assert.Equal("Box", dialog.Box.Name);
    }

    [Fact]
    public void A_class_can_stand_in_for_one_of_the_engine()
    {
        Write("Sign", """<Object class="SampleSign"><Text id="Line" text="Hi"/><SampleMovingText id="Moving" text="Ho"/></Object>""");
        var sign = _layouts.Create<SampleSign>("Sign");
        Assert.Empty(_layouts.Problems);
        Assert.Equal(typeof(SampleText), sign.Line.GetType());
        Assert.Equal("Hi", sign.Line.Text);
        Assert.Equal("Ho", sign.Moving.Text);
    }

    [Theory]
    [InlineData("<Object class=\"SampleDialog\"/>", 1, "First has no part")]
    [InlineData("<Object>\n<Pannel/></Object>", 2, "'Pannel' is neither")]
    [InlineData("<Object>\n\n<Panel colour=\"red\"/></Object>", 3, "no such member")]
    [InlineData("<Object>\n<Panel color=\"rot\"/></Object>", 2, "'rot' is neither a named colour")]
    [InlineData("<Object>\n<Picture sprite=\"icons/none\"/></Object>", 2, "'icons/none' is missing")]
    [InlineData("<Object class=\"SampleControl\">\n<Object class=\"SampleControl\" pressed=\"OnNothing\"/></Object>", 2, "No class here has a method 'OnNothing'")]
    [InlineData("<Object>\n<Panel></Object>", 2, "does not match")]
    public void Mistakes_are_told_with_file_and_line(string text, int line, string message)
    {
        Write("Bad", text);
        _layouts.Create("Bad");
        Assert.Contains(_layouts.Problems, p => p.Line == line && p.Message.Contains(message, StringComparison.Ordinal) && p.File.EndsWith("Bad.xml", StringComparison.Ordinal));
    }

    public void Dispose()
    {
        _app.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Write(string name, string text)
    {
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
    public SceneObject? Missing;
    public int Limit;
    public List<SampleLook> Looks = [];
    public int LastPressed;

    private void OnPressed(int number) => LastPressed = number;
}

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

public sealed class SampleDialog : Component
{
    public Panel First = null!;
    public SceneObject Last = null!;
    public RectTransform Inner = null!;
    public SceneObject Box = null!;
}

[LayoutName("Text")]
public class SampleText : Label;

public sealed class SampleMovingText : SampleText;

public sealed class SampleSign : Component
{
    public SampleText Line = null!;
    public SampleMovingText Moving = null!;
}
