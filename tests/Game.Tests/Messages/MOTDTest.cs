/*
 * Feeds JSON messages to a MOTDManager and checks which ones it lists, in what order and in which
 * language. The constructor puts the manager into ServiceLocator, so a message that arrives with a
 * parsed campaign ends up in the same instance that the tests query. Tests that go through Init
 * call OnPlayerLoaded before they ask for messages. The dates built by Message are relative to
 * GameTime.Now, so the expected lists depend on age, duration and install date and not on the day
 * of the run.
 */
namespace Studio.Game.Tests;

/// <summary>Which messages of the day the game accepts from the services, and which players see them.</summary>
public sealed class MOTDTest : IDisposable
{
    private readonly ShippedGame _game = new();
    private readonly MOTDManager _motds = new();

    /// <summary>
    /// Runs after both field initializers, so the locator returns this manager once the game has
    /// been set up.
    /// </summary>
    public MOTDTest() => ServiceLocator.MOTDs = _motds;

    private static long Now => (long)GameTime.Now.ToUnixTime();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("""{ "Template": "Body", "ActionType": "URL", "ActionUrl": "https://zomper.example/news" }""", null)]
    [InlineData("""{ "JsonPayload": "{ \"Template\": \"Body\", \"AlwaysLive\": true }" }""", null)]
    [InlineData("""{ "Template": "RewardedBody", "ActionType": "Claim", "Grants": [{ "entity_template_id": "e_resource_gems", "amount": 5 }] }""", null)]
    [InlineData("""{ "Template": "Body", "Id": 0 }""", "missing id")]
    [InlineData("""{ "Template": "Poster" }""", "Unknown template type Poster")]
    [InlineData("""{ "Template": "Body", "ActionType": "Dance" }""", "Unknown action type Dance")]
    [InlineData("""{ "Template": "Body", "ActionType": "URL", "ActionUrl": "file:///etc/passwd" }""", "no url was present")]
    [InlineData("""{ "Template": "Image" }""", "no image url was present")]
    [InlineData("""{ "Template": "RewardedBody", "ActionType": "Claim" }""", "no grants were present")]
    [InlineData("""{ "Template": "Body", "Grants": [{ "entity_template_id": "e_resource_gems", "amount": 5 }] }""", "no way to claim it")]
    [InlineData("""{ "Template": "Body", "ActionType": "Claim", "Grants": [{ "entity_template_id": "e_tuning_global", "amount": 5 }] }""", "Failed to find a resource")]
    [InlineData("""{ "Template": "Body", "ActionType": "Claim", "Grants": [{ "entity_template_id": "e_resource_gems", "amount": -5 }] }""", "Amount was missing")]
    [InlineData("""{ "Template": "Body", "LiveDate": 9000000000000000 }""", "Caught exception")]
    public void An_invalid_message_is_skipped_and_logged_without_affecting_the_others(string json, string? fault)
    {
        var message = Json.ReadObject(json)!;
        // TryAdd fills in only what the row leaves out, so a row can bring its own bad Id or
        // LiveDate, and the other rows fail for no reason but their own.
        message.TryAdd("Id", 7L);
        message.TryAdd("LiveDate", Now - 60);
        message.TryAdd("AlwaysLive", true);
        _motds.Init(Json.Write(new List<object?> { message, Message(8) }));
        _motds.OnPlayerLoaded();
        Assert.Contains(_motds.GetRelevantMOTDs(), motd => motd.Id == 8);
        Assert.Equal(fault is null, _motds.GetRelevantMOTDs().Exists(motd => motd.Id == 7));
        // A valid row must log no error at all; a faulty one must log a line that contains its
        // fault text.
        Assert.Equal(fault is not null, _game.Log.Errors.Any(line => line.Contains(fault ?? "")));
    }

    [Fact]
    public void Players_see_only_active_messages_published_after_they_installed_the_game()
    {
        _game.Player.InstallDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(-10));
        _motds.Init(Json.Write(new List<object?>
        {
            Message(1, daysAgo: 2), Message(2, daysAgo: 1), Message(3, daysAgo: 8), Message(4, daysAgo: 8, duration: 0), Message(5, daysAgo: 11, duration: 0),
            Message(6, daysAgo: -1), Message(7, daysAgo: 3, duration: int.MaxValue),
        }));
        _motds.OnPlayerLoaded();
        // Newest first. Message 3 is 8 days old with a duration of 7 and has ended, while message
        // 4 is as old but has duration 0, which sets no end. Message 5 predates the installation
        // 10 days ago, message 6 starts tomorrow, and the huge duration of message 7 must not
        // overflow.
        Assert.Equal([2L, 1, 7, 4], _motds.GetRelevantMOTDs().Select(motd => motd.Id));
    }

    [Fact]
    public void Unread_messages_take_priority_over_read_ones_when_pages_are_limited()
    {
        _motds.Init(Json.Write(Enumerable.Range(1, 8).Select(id => (object?)Message(id, daysAgo: id, duration: 0)).ToList()));
        _motds.OnPlayerLoaded();
        _game.Player.InstallDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(-100));
        _game.Player.SeenMotds.AddRange([1, 2, 3, 4, 5, 7]);
        // Six of the eight fit. The unread 6 and 8 are in, the read 1 to 4 fill the rest, and 5
        // and 7 drop out; the result is still ordered by date, not by read state.
        Assert.Equal([1L, 2, 3, 4, 6, 8], _motds.GetShownMOTDs().Select(motd => motd.Id));
    }

    /// <summary>
    /// The message is shown for the duration of the campaign, whatever dates it has itself, and only once, even if the services send it repeatedly.
    /// </summary>
    [Fact]
    public void A_campaign_message_is_listed_once_and_only_while_the_campaign_runs()
    {
        var campaign = Json.ReadObject($$"""
            {
              "UniqueId": 5, "StartsOn": {{Now - 3600}}, "EndsOn": {{Now + 3600}}, "TemplateName": "party",
              "Configuration": { "Effects": [{ "EffectType": "MOTD", "MOTD": { "Id": 1, "LiveDate": 1, "Template": "Body", "AlwaysLive": true } }] }
            }
            """)!;
        Assert.NotNull(LiveOpsInstance.Parse(campaign, ServiceLocator.Time));
        Assert.NotNull(LiveOpsInstance.Parse(campaign, ServiceLocator.Time));
        // The id is derived from the campaign's UniqueId 5 and not from the message's own Id 1,
        // and parsing the same campaign twice still leaves one entry.
        Assert.Equal(300_000_005, Assert.Single(_motds.GetRelevantMOTDs()).Id);
        // The campaign ends in one hour, so two hours lead past its end.
        _game.Wait(TimeSpan.FromHours(2));
        Assert.Empty(_motds.GetRelevantMOTDs());
    }

    [Theory]
    [InlineData("de", "Hallo!")]
    [InlineData("fr", "Hello!")]
    public void A_message_uses_the_language_of_the_player_if_a_translation_exists(string language, string expected)
    {
        var raw = Message(1);
        (raw["Header"], raw["Translations"]) = ("Hello!", Json.Read("""{ "de": { "Header": "Hallo!" } }"""));
        var message = MOTD.Parse(raw)!;
        // Set after parsing, so the header has to follow the current locale when it is read. There
        // is no French translation, so "fr" falls back to the untranslated header.
        ServiceLocator.Preferences.Locale = language;
        Assert.Equal(expected, message.Header);
    }

    /// <summary>
    /// Builds a message that went live daysAgo days and one minute ago; the minute makes a message
    /// with daysAgo 0 already live, and -1 gives a date 86,340 seconds ahead.
    /// </summary>
    private static Dictionary<string, object?> Message(long id, int daysAgo = 0, long duration = 7) => new()
    {
        ["Id"] = id,
        ["LiveDate"] = Now - 60 - daysAgo * 86400L,
        ["Duration"] = duration,
        ["Template"] = "Body",
        ["AlwaysLive"] = id == 8,
    };
}
