/*
 * Follows a message of the day from its appearance on the home screen to its gift, which is
 * claimed with the action button or received by closing the message twice. MeetMessage plays and
 * wins a first match, then feeds the message to the service and waits for the dialog. Gem balances
 * are compared around each tap, so a missing or repeated gift is noticed.
 */
namespace Studio.Game.Tests;

/// <summary>A message of the day with its gift.</summary>
public sealed class MOTDByTapsTest : IDisposable
{
    private const string Message =
        """[{ "Id": 7, "LiveDate": 1767225600, "Duration": 0, "AlwaysLive": true, "Template": "RewardedBody", "Header": "Thank you!", "Body": "For you.", "ActionType": "Claim", "ActionText": "Claim", "Grants": [{ "entity_template_id": "e_resource_gems", "amount": 10 }] }]""";

    private readonly StartedGame _game = new();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_message_of_the_day_appears_on_the_home_screen_and_grants_its_gift_once()
    {
        MeetMessage();
        int gems = Gems;
        Assert.Equal("10", _game.Text("CurrencyAmount"));
        // The button is tapped twice, yet the balance may rise by 10 once.
        _game.Tap("ActionButton", times: 2);
        _game.WaitUntil(() => _game.Top is not MOTDDialog, 20, "The message stays without its gift");
        Assert.Equal(gems + 10, Gems);
        Assert.False(ServiceLocator.MOTDs.ShouldPrompt);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Closing_the_message_of_the_day_twice_grants_its_gift_and_stops_showing_it()
    {
        MeetMessage();
        // The first closing grants 0 gems and the message is due again after a restart. The second
        // grants 10 and ends it.
        foreach (int gift in new[] { 0, 10 })
        {
            int gems = Gems;
            _game.Tap("CloseButton");
            _game.WaitUntil(() => _game.Top is not MOTDDialog);
            Assert.Equal(gems + gift, Gems);
            // Reopening shows that the outcome of the closing was saved. The message has to be
            // announced again, as the services would do at this start.
            _game.Reopen();
            _game.StartToScreen();
            Announce();
            Assert.Equal(gift == 0, _game.Do(() => ServiceLocator.MOTDs.ShouldPrompt));
            if (gift == 0)
            {
                // Other announcements may delay the message for some matches.
                _game.GoHome(wanted: typeof(MOTDDialog));
                if (_game.Top is not MOTDDialog)
                {
                    // Opens the message directly if it didn't come up by itself, because the next
                    // pass needs it on top.
                    _game.Do(() => MOTDDialog.Display().WrapErrors());
                    _game.WaitUntil(() => _game.Top is MOTDDialog);
                    _game.Run(1);
                }
            }
        }
    }

    private void MeetMessage()
    {
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.GoHome();
        Announce();
        _game.Meet<MOTDDialog>();
    }

    /// <summary>Simulates the services, which send the message at each start.</summary>
    private void Announce() => _game.Do(() =>
    {
        // The message has to be known before the service is told that the player is loaded.
        ServiceLocator.MOTDs.Init(Message);
        ServiceLocator.MOTDs.OnPlayerLoaded();
    });
}
