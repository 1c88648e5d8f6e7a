/*
 * Checks the pictures that are displayed within text, either for an emoji or for a sprite tag.
 * OfEmoji maps a character sequence to a picture, and Find looks one up by name. The emoji list
 * and the pictures come from the real assets folder, so a renamed picture can fail these tests.
 */
namespace Studio.Engine.Tests;

public class InlinePicturesTest
{
    /// <summary>
    /// A skin tone may select its own picture or be dropped, a family falls back to its first
    /// member, and an emoji without a picture gets the question mark. The last character takes two
    /// UTF-16 units like most emoji, but is a letter and gets none.
    /// </summary>
    [Theory]
    [InlineData("🔥", "icons/fire")]
    [InlineData("❤️", "icons/heart")]
    [InlineData("👍🏽", "icons/thumbs-up")]
    [InlineData("👩🏿", "avatars/woman-dark")]
    [InlineData("🧑‍🚀", "avatars/astronaut")]
    [InlineData("👨‍👩‍👧", "avatars/man")]
    [InlineData("🇩🇪", "flags/de")]
    [InlineData("🍕", "icons/question")]
    [InlineData("a", null)]
    [InlineData("漢", null)]
    [InlineData("𠮷", null)]
    public void Emoji_are_mapped_to_pictures_and_other_characters_are_not(string letter, string? picture) => Assert.Equal(picture, TextSamples.Fonts.Pictures!.OfEmoji(letter)?.Name);

    [Fact]
    public void The_emoji_list_only_refers_to_existing_pictures()
    {
        string file = Path.Combine(AssetFolder.Default.Root, "UI", "Emoji.txt");
        // The picture name is the first word of a line, and lines starting with # are comments.
        var names = File.ReadLines(file).Where(line => !line.StartsWith('#')).Select(line => line.Split(' ')[0]);
        Assert.DoesNotContain(names, name => AssetFolder.Default.Find(name, ".webp") is null);
    }

    [Theory]
    [InlineData("../assets/icons/coin")]
    [InlineData("/icons/coin")]
    [InlineData("\\\\host\\share\\coin")]
    public void Picture_names_that_lead_outside_the_assets_folder_are_ignored(string name)
    {
        using var app = new EngineApp(new HeadlessHost());
        Assert.Null(TextSamples.Fonts.Pictures!.Find(name));
        Assert.Empty(app.Log.Errors);
    }

    [Fact]
    public void Inline_pictures_take_up_space_and_unknown_ones_are_logged()
    {
        using var app = new EngineApp(new HeadlessHost());
        app.Log.ToConsole = false;
        // A picture is 1.15 times as wide as the font size, here 40 * 1.15 = 46.
        Assert.Equal(40 * 1.15f, TextSamples.WidthOf("<sprite name=\"icons/coin\">"), 0.01f);
        Assert.Equal(0, TextSamples.WidthOf("<sprite name=\"icons/no-such-thing\">"));
        Assert.Contains("icons/no-such-thing", Assert.Single(app.Log.Errors));
    }
}
