/*
 * Types, pastes, composes and drags in an input field and checks its text, its label and its
 * events. Text and keys are posted to the host and wait there until the next frame handles them in
 * order. Type turns a string such as "Home Shift+Right" into key presses with a frame after each.
 * The field sits in the centre of the screen, so the expected positions follow from its size.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public class InputFieldTest
{
    [Fact]
    public void Tapping_a_field_focuses_it_and_Enter_submits_the_typed_text()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        var log = new List<string>();
        field.Focused += () => log.Add("focus");
        field.Blurred += () => log.Add("blur");
        field.Changed += text => log.Add(text);
        field.Submitted += text => log.Add("done " + text);
        field.Placeholder!.Text = "Name";
        Assert.True(field.Placeholder.Enabled);
        stage.Tap(Vector2.Zero);
        // The field of 600 x 96 around the centre (540, 960) spans 240 to 840 and 912 to 1008 in
        // pixels.
        Assert.Equal(new SKRect(240, 912, 840, 1008), stage.Host.TextInputArea);
        stage.Host.PostText("Ana");
        stage.Host.PostKey(Key.Backspace);
        stage.Host.PostKey(Key.Enter);
        stage.App.Frame();
        // The text and both keys are handled in one frame, each with its own event. Enter takes
        // the focus away before it submits, so "blur" comes first.
        Assert.Equal(["focus", "Ana", "An", "blur", "done An"], log);
        Assert.Null(stage.Host.TextInputArea);
        Assert.False(field.Placeholder.Enabled);
        // Changing the text in code raises Changed too, and an empty text brings the placeholder
        // back.
        field.Text = "";
        Assert.Equal("", log[^1]);
        Assert.True(field.Placeholder.Enabled);
    }

    /// <summary>
    /// Arrow keys move by what is seen. In the Hebrew word the end lies at the left, so Left keeps
    /// the caret there and Backspace removes the last letter, while Right steps over that letter
    /// and Backspace removes the one before it. The family emoji consists of several code points
    /// but is deleted or skipped as one character. Each Backspace is a separate step for undo:
    /// "hel" becomes "hell" after one Ctrl+Z.
    /// </summary>
    [Theory]
    [InlineData("hello world", "Left Left Backspace", "hello wold")]
    [InlineData("hello world", "Ctrl+Backspace", "hello ")]
    [InlineData("hello world", "Home Ctrl+Delete", "world")]
    [InlineData("hello world", "Shift+Left Shift+Left Delete", "hello wor")]
    [InlineData("hello world", "Ctrl+A Ctrl+X Ctrl+V Ctrl+V", "hello worldhello world")]
    [InlineData("hello", "Home Shift+Right Ctrl+C End Ctrl+V", "helloh")]
    [InlineData("hello", "Backspace Backspace Ctrl+Z", "hell")]
    [InlineData("hello", "Backspace Backspace Ctrl+Z Ctrl+Z Ctrl+Y", "hell")]
    [InlineData("ab👨‍👩‍👧", "Backspace", "ab")]
    [InlineData("ab👨‍👩‍👧", "Left Backspace", "a👨‍👩‍👧")]
    [InlineData("שלום", "Left Backspace", "שלו")]
    [InlineData("שלום", "Right Backspace", "שלם")]
    public void Editing_keys_and_shortcuts_change_the_text_correctly(string text, string keys, string expected)
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        field.Text = text;
        // Taking the focus puts the caret at the end of the text, on which the key sequences above
        // depend.
        field.TakeFocus();
        Type(stage, keys);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void Text_being_composed_is_shown_at_the_caret_until_it_is_confirmed()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        field.Text = "日";
        field.TakeFocus();
        stage.Host.PostComposing("ほん");
        // While text is being composed, Backspace belongs to the composition and leaves the
        // confirmed character alone.
        stage.Host.PostKey(Key.Backspace);
        stage.App.Frame();
        Assert.Equal(("日", "日ほん"), (field.Text, field.Label.Text));
        Assert.NotEmpty(field.Marks.Areas);
        // The confirmed text replaces the composed one instead of being added after it.
        stage.Host.PostText("本");
        stage.App.Frame();
        Assert.Equal(("日本", "日本"), (field.Text, field.Label.Text));
        stage.Host.PostText("a");
        stage.Host.PostText("b");
        // Letters typed one after the other form a single undo step, so one Ctrl+Z removes both
        // and stops at the confirmed text.
        stage.Host.PostKey(Key.Z, KeyModifiers.Control);
        stage.App.Frame();
        Assert.Equal("日本", field.Text);
    }

    /// <summary>
    /// A limit of 0 means no limit. Integers keep a minus only at the start. In decimals the comma
    /// becomes a point and a second separator is dropped. The emoji takes two UTF-16 units, so
    /// "abc" plus the emoji would need 5 of the 4 allowed, and it is left out whole instead of
    /// being cut in half.
    /// </summary>
    [Theory]
    [InlineData(InputKind.Integer, 0, "-1a2.5-", "-125")]
    [InlineData(InputKind.Decimal, 0, "1,5.2", "1.52")]
    [InlineData(InputKind.Email, 0, " ana@b.c\n", "ana@b.c")]
    [InlineData(InputKind.Any, 5, "12 45 78", "12 45")]
    [InlineData(InputKind.Any, 4, "abc😀", "abc")]
    [InlineData(InputKind.Any, 0, "a\r\nb\tc", "abc")]
    public void Pasted_text_is_reduced_to_the_allowed_characters_and_length(InputKind kind, int limit, string typed, string expected)
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        (field.Kind, field.Limit) = (kind, limit);
        field.TakeFocus();
        stage.Host.Clipboard = typed;
        Type(stage, "Ctrl+V");
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_password_is_neither_shown_nor_copied()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        field.Kind = InputKind.Password;
        field.TakeFocus();
        stage.Host.PostText("secret");
        Type(stage, "Ctrl+A Ctrl+C");
        Assert.Equal(("secret", "••••••"), (field.Text, field.Label.Text));
        // The clipboard has never been filled, so null shows that Ctrl+C did nothing.
        Assert.Null(stage.Host.Clipboard);
    }

    [Fact]
    public void A_long_line_scrolls_to_keep_the_caret_visible()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(400, 96);
        field.TakeFocus();
        stage.Host.PostText("A rather long text that has no room in its field");
        stage.App.Frame();
        AssertCaretIsSeen(field);
        // The label has moved to the left to make room for the end of the text at the caret.
        Assert.True(field.Label.Transform.Position.X < 0);
        Type(stage, "Home");
        AssertCaretIsSeen(field);
        Assert.Equal(0, field.Selection.Start);
    }

    [Fact]
    public void A_multiline_field_supports_Enter_and_arrow_keys()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 300);
        field.IsMultiline = true;
        // Going on with a clone also checks that the copy is still multiline.
        field = field.SceneObject.Clone().GetComponent<InputField>()!;
        field.TakeFocus();
        stage.Host.PostText("first");
        Type(stage, "Enter");
        stage.Host.PostText("second");
        // Up leads from the end of "second" into the first line, and Home to its start, where ">"
        // is then inserted.
        Type(stage, "Up Home");
        stage.Host.PostText(">");
        stage.App.Frame();
        Assert.Equal(">first\nsecond", field.Text);
    }

    [Fact]
    public void Dragging_selects_text_and_a_double_tap_selects_a_word()
    {
        using var stage = new Stage();
        var field = stage.Make<InputField>(600, 96);
        field.Text = "hello world";
        field.TakeFocus();
        // The field reaches from -300 to 300, so the drag runs from just inside its left edge to
        // just inside its right edge, past the end of the text.
        stage.Press(new Vector2(-290, 0));
        stage.Move(new Vector2(0, 0));
        stage.Move(new Vector2(290, 0));
        stage.Release(new Vector2(290, 0));
        Assert.Equal((0, 11), field.Selection);
        Assert.Single(field.Marks.Areas);
        // The pause keeps the following taps from being counted together with the drag's press.
        stage.App.RunFor(1);
        stage.Tap(new Vector2(-250, 0));
        stage.Tap(new Vector2(-250, 0));
        Assert.Equal(0, field.Selection.Start);
        // The selected word may or may not include the space after it.
        Assert.InRange(field.Selection.End, 5, 6);
    }

    /// <summary>
    /// Adds up the label marks' position, their left edge and the caret's offset to get the caret's
    /// place on the screen. The comparison with half the viewport's width to either side holds only
    /// for a field in the centre of the screen.
    /// </summary>
    private static void AssertCaretIsSeen(InputField field)
    {
        var marks = field.Marks;
        float x = marks.Transform.Position.X + marks.Transform.Rect.Left + marks.Caret.Left;
        Assert.InRange(x, -field.Viewport.Width / 2, field.Viewport.Width / 2);
    }

    /// <summary>
    /// Takes keys separated by spaces, with modifiers joined by "+". The last part has to be the
    /// exact name of a Key value, or Enum.Parse throws. The frame after each key also handles text
    /// that was posted before the call.
    /// </summary>
    private static void Type(Stage stage, string keys)
    {
        foreach (string key in keys.Split(' '))
        {
            string[] parts = key.Split('+');
            var modifiers = (parts.Contains("Ctrl") ? KeyModifiers.Control : 0) | (parts.Contains("Shift") ? KeyModifiers.Shift : 0);
            stage.Host.PostKey(Enum.Parse<Key>(parts[^1]), modifiers);
            stage.App.Frame();
        }
    }
}
