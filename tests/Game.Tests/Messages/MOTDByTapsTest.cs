namespace Studio.Game.Tests;

/// <summary>The message that welcomes new players, with its gift.</summary>
public sealed class MOTDByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_welcome_comes_in_the_first_days_and_its_gift_is_taken_once()
    {
        MeetWelcome();
        int gems = Gems;
        Assert.Equal("10", _game.Text("CurrencyAmount"));
        _game.Tap("ActionButton", times: 2);
        _game.WaitUntil(() => _game.Top is not MOTDDialog, 20, "The message stays without its gift");
        Assert.Equal(gems + 10, Gems);
        Assert.False(ServiceLocator.MOTDs.ShouldPrompt);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Who_turns_the_welcome_away_twice_has_its_gift_and_sees_it_no_more()
    {
        MeetWelcome();
        foreach (int gift in new[] { 0, 10 })
        {
            int gems = Gems;
            _game.Tap("CloseButton");
            _game.WaitUntil(() => _game.Top is not MOTDDialog);
            Assert.Equal(gems + gift, Gems);
            _game.Reopen();
            _game.StartToScreen();
            Assert.Equal(gift == 0, _game.Do(() => ServiceLocator.MOTDs.ShouldPrompt));
            if (gift == 0)
            {
                // Other news may keep it waiting for some matches.
                _game.GoHome(wanted: typeof(MOTDDialog));
                if (_game.Top is not MOTDDialog)
                {
                    _game.Do(() => MOTDDialog.Display().WrapErrors());
                    _game.WaitUntil(() => _game.Top is MOTDDialog);
                    _game.Run(1);
                }
            }
        }
    }

    private void MeetWelcome()
    {
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.GoHome(wanted: typeof(MOTDDialog));
        for (int start = 0; _game.Top is not MOTDDialog; start++)
        {
            Assert.True(start < 2, "No message comes");
            _game.Reopen();
            _game.StartToScreen();
            _game.GoHome(wanted: typeof(MOTDDialog));
        }
    }
}
