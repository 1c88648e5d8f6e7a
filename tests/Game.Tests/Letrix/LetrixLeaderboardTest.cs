/*
 * Follows a player from the leaderboard to an extra word that has to be paid for, and back. The
 * first word is finished through commands, which makes the second board the playable one, and the
 * rest is done by taps. The static properties ask the manager again on each access, so Word and
 * NextBoard change as the game goes on and are kept in locals where the old value is needed.
 */
namespace Studio.Game.Tests;

/// <summary>The leaderboard of the word game, in the whole game.</summary>
public sealed class LetrixLeaderboardTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    private static LetrixActiveBoardWord Word => Letrix.GetActiveWord(Letrix.EasyBoardEtid).Result!;

    private static LetrixExtraBoard NextBoard => Letrix.GetPlayableBoard().Result!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("PlayButtonCoins", 30)]
    [InlineData("PlayButtonRv", 0)]
    public void An_extra_word_is_paid_for_only_once_with_gems_or_a_video(string button, int price)
    {
        _game.StartFirstMatch();
        int first = Letrix.EasyBoardEtid;
        var word = Word;
        // The order matters: a wrong guess, the solution, then the command that finishes the
        // board. Only after that does NextBoard return the extra board.
        _game.Game.Do(() => LetrixSubmitWordCommand.Create(first, "crust", word.dateOffset).Enqueue().WrapErrors());
        _game.Game.Do(() => LetrixSubmitWordCommand.Create(first, word.word, word.dateOffset).Enqueue().WrapErrors());
        _game.Game.Do(() => LetrixBoardFinishedCommand.Create(first, word.dateOffset, correctWord: true).Enqueue().WrapErrors());
        // The board is changed in place before the leaderboard opens, so that the view offers both
        // a video and a price of 30.
        var next = NextBoard;
        (next.RequireRv, next.CoinCost) = (true, 30);

        _game.Game.Do(() => _game.View!.ShowScreen(MainScene.LetrixLeaderboardViewId));
        var view = _game.WaitFor<LetrixLeaderboardView>();
        Assert.Equal("80", view.MyTotalPoints.Text);
        Assert.True(view.EmptyLeaderboard.ActiveSelf);
        Assert.Equal("pay", view.BottomSwitch.State);

        int gems = GameState.Player.GetGems(GameTime.Now);
        _game.Tap(button);
        // A video has to be confirmed with a second tap before its reward is given, while gems are
        // taken at once.
        if (price == 0)
        {
            _game.Tap("RewardButton");
        }

        _game.WaitUntil(() => _game.View is LetrixGameScreen { State: ScreenState.Shown, GameBoard.InputDisabled: false });
        Assert.Equal(gems - price, GameState.Player.GetGems(GameTime.Now));

        _game.Game.Advance(1);
        _game.Tap("BackButton");
        _game.WaitFor<LetrixLeaderboardView>();
        // The switch went from "pay" to "free" although the word was left unfinished, so returning
        // to it costs nothing more.
        Assert.Equal("free", view.BottomSwitch.State);
        Assert.Empty(_game.Errors);
    }
}
