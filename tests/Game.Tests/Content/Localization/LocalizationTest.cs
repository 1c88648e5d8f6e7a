/*
 * Checks how texts are looked up, filled in and parsed once a package is loaded. The constructor
 * registers a LocalizationManager and gives it English sheets through Use, and the static Loc
 * methods then read from it. A lookup starts with the current locale, falls back to English, and
 * ends with a fallback text or the sheet and key. The remaining tests cover nested message texts
 * and the parsers for sheets and settings.
 */
using static Studio.Game.LocalizationSheet;

namespace Studio.Game.Tests;

public sealed class LocalizationTest : IDisposable
{
    /// <summary>
    /// One template is a resource and the other an in-app purchase, because the component decides
    /// which sheet holds the name.
    /// </summary>
    private readonly PlayerGame _game = new(
        ("e_gems", new EntityTemplate { EntityTemplateId = 1, Components = new ComponentSet { Resource = new ResourceComponent() } }),
        ("e_bundle", new EntityTemplate { EntityTemplateId = 2, Components = new ComponentSet { Iap = new IAPComponent() } }));

    private readonly LocalizationManager _texts = new();

    public LocalizationTest()
    {
        ServiceLocator.LocalizationManager = _texts;
        Use("en-US", (General, """
            hello=Hello {name}!<br><strong>%APP_NAME%</strong>
            blocked=You blocked {name}. Undo?
            resource_amount={quantity} {resourceName}
            """), (Resources, "e_gems=Gem\ne_gems_plural=Gems\ne_gems_desc=Shiny"), (IaplocalizationSheet, "e_bundle=Bundle"), (LocalizationSheet.System, "loading=Loading"));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Texts_are_found_regardless_of_key_spelling_and_their_placeholders_are_filled()
    {
        // The key matches in spite of its capital letter, the markup becomes a line break and a
        // colour tag, and the unused argument is ignored.
        Assert.Equal("Hello Ann!\n<color=#FF2E65>Zomper</color>", Loc.alize("Hello", "name", "Ann", "other", "x"));
        // Inserted values are not searched for placeholders again, so the braces in the name
        // survive although a value for other is given.
        Assert.StartsWith("Hello {name} and {other}!", Loc.alize("hello", "name", "{name} and {other}", "other", "x"));
        // The name ends in a full stop and the text adds another, but only one may be shown.
        Assert.Equal("You blocked Eliot G. Undo?", Loc.alize("blocked", "name", "Eliot G."));
        Assert.Equal("You blocked Ann. Undo?", Loc.alize("blocked", "name", "Ann"));
        Assert.StartsWith("Hello {name}!", Loc.alize(new LocalizationKey { Key = "hello" }));
        Assert.Equal("", Loc.alize((LocalizationKey?)null));
        // A missing text shows its sheet and the key exactly as it was asked for.
        Assert.Equal("Shop:No Such Key", Loc.alize(Shop, "No Such Key"));
        Assert.Equal("Plan B", _texts.Localize(General, "missing", fallback: "Plan B"));
        // Names and values come in pairs, so an odd number of arguments is an error.
        Assert.Throws<ArgumentException>(() => Loc.alize("hello", "name"));
    }

    [Fact]
    public void Templates_have_localized_names_amounts_and_descriptions()
    {
        var gems = _game.Player.GetEntityTemplateById(1)!;
        // Localize gives the singular even for 3, while GetFriendlyName picks the plural for 2.
        Assert.Equal(["Gem", "Gem", "Gems", "Shiny"], [gems.Localize(3), Loc.Resource(gems, 1), Loc.GetFriendlyName(gems, 2), Loc.GetDesc(gems)]);
        // A quantity of 1 is shown only on request. Larger ones are shown without it, with
        // thousands separated.
        Assert.Equal(["1 Gem", "1,500 Gems"], [Loc.Resource(gems, 1, forceQuantity: true), Loc.Resource(gems, 1500)]);
        Assert.Equal("Bundle", _game.Player.GetEntityTemplateById(2)!.Localize(1));
    }

    [Fact]
    public void English_texts_are_shown_when_the_translation_is_missing()
    {
        ServiceLocator.Preferences.Locale = "de";
        Assert.Equal("Loading", Loc.alize(LocalizationSheet.System, "loading"));
        // HasKey looks at the current locale only, so it is false although the line above found
        // the English text.
        Assert.False(Loc.HasKey(LocalizationSheet.System, "loading"));
        Assert.StartsWith("Hello", Loc.alize("hello"));

        ServiceLocator.Preferences.Locale = "en-US";
        // The fallbacks above may have written to the log. It is cleared to show that HasKey logs
        // nothing, not even for a missing key.
        _game.Log.Clear();
        Assert.True(Loc.HasKey(LocalizationSheet.System, "loading"));
        Assert.False(Loc.HasKey(General, "missing"));
        Assert.Empty(_game.Log);
    }

    [Fact]
    public void Nested_message_texts_are_localized_from_the_inside_out()
    {
        Use("en-US", (General, "outer=[{who}: {what}]\nmiddle=({word})"));
        var blob = new LocalizationBlob
        {
            Key = new LocalizationKey { Key = "outer" },
            Substitutions =
            {
                ["what"] = new LocalizationRealizedString
                {
                    Blob = new LocalizationBlob
                    {
                        Key = new LocalizationKey { Key = "middle" },
                        Substitutions = { ["word"] = new LocalizationRealizedString { Literal = "outer" } },
                    },
                },
            },
        };
        // The blob goes through JSON first, as a received message would. The inner text gives
        // (outer), where the literal stays as it is although a key has the same name, and {who}
        // stays in braces because it has no substitution.
        Assert.Equal("[{who}: (outer)]", Loc.alize(LocalizationBlob.Parser.ParseJson(blob.ToString())));

        // An empty substitution is an error, unlike a missing one, and so is a blob without a key.
        blob.Substitutions["who"] = new LocalizationRealizedString { Literal = "" };
        Assert.Throws<InvalidOperationException>(() => blob.Localize());
        Assert.Throws<InvalidOperationException>(() => new LocalizationBlob().Localize());
    }

    [Fact]
    public void Built_in_text_sheets_keep_values_verbatim_and_skip_invalid_lines()
    {
        var sheet = BakedSheet.Parse("General", "Some Key = a=b\r\n\nno text\nsome_key=again\n");
        // The key is normalized to some_key and the line is split at the first equals sign, so the
        // value keeps its leading space and the second sign. The carriage return is dropped, and
        // the later duplicate does not replace the first entry.
        Assert.Equal(" a=b", Assert.Single(sheet.Phrases, p => p.Key == "some_key").Value);
        // The line without an equals sign and the duplicate are logged, the blank line is not.
        Assert.Equal(2, _game.Log.Count);
    }

    [Fact]
    public void Invalid_localization_settings_fall_back_to_the_defaults()
    {
        var configuration = LocalizationConfiguration.Parse("""{"Enabled": true, "SupportedLocs": ["fr", 5, "de"]}""");
        // The number among the languages is skipped and the valid names around it are kept in
        // order.
        Assert.Equal(["fr", "de"], configuration.SupportedLocs);
        Assert.False(configuration.Enabled);
        Assert.Empty(LocalizationConfiguration.Parse("[]").SupportedLocs);
        Assert.Empty(LocalizationConfiguration.Parse("{").SupportedLocs);
        Assert.Equal(2, _game.Errors.Count(e => e.Contains("localization settings")));
    }

    /// <summary>
    /// Parses each text as a sheet and hands the manager a package that holds this one locale. Keys
    /// therefore go through the same normalization as in the built-in sheets.
    /// </summary>
    private void Use(string locale, params (LocalizationSheet Sheet, string Text)[] sheets)
    {
        var set = new LocalizationSet { Locale = locale };
        foreach (var (sheet, text) in sheets)
        {
            set.Sheets[sheet.ToString()] = BakedSheet.Parse(sheet.ToString(), text);
        }

        _texts.UsePackage(new LocalizationPackage { Locales = { [locale] = set } });
    }
}
