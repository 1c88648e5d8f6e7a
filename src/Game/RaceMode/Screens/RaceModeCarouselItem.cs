/*
 * Fills the card from the current race state whenever Render runs, turning the round's state into
 * one of the card's looks. While the card is enabled, it listens for the player's claim event, so
 * a claimed prize redraws it at once. A click only opens the race's dialog through the service.
 */
namespace Studio.Game;

/// <summary>The race's card on the home screen. It shows the player's rank and wins, or offers a new round.</summary>
public sealed class RaceModeCarouselItem : LiveCarouselItem
{
    /// <summary>"start", "active", "over_timesup", "over_lost", "over_firstplace" or "over_otherplace".</summary>
    public StateSwitch StateSwitch = null!;

    public TextLabel RankLabel = null!;
    public TextLabel ScoreLabel = null!;
    public TextLabel TimerLabel = null!;

    /// <summary>
    /// Kept so that OnDisable unsubscribes from the same object OnEnable subscribed to, even if
    /// GameState.Player has changed since.
    /// </summary>
    private Player? _player;

    protected override void OnEnable()
    {
        if (GameApp.CurrentOrNull is not null)
        {
            _player = GameState.Player;
            _player?.Subscribe(RaceModeRewardsClaimedModelEvent.Case, OnClaimed);
        }
    }

    protected override void OnDisable() => _player?.Unsubscribe(RaceModeRewardsClaimedModelEvent.Case, OnClaimed);

    protected override void Render()
    {
        if (RaceModeManager.GetConfig() is null)
        {
            return;
        }

        var race = RaceModeManager.GetState();
        var round = race.GetRoundState();
        // Ranks start at 0 and the player wins ties, so a score of 0 at takeoff shows as first.
        int rank = race.GetCurrentRank(GameState.Player.Id);
        RankLabel.Text = StringUtils.GetOrdinal(rank + 1);
        ScoreLabel.Text = $"{StringUtils.FormatNumber(race.Score)}/{StringUtils.FormatNumber(race.GetGoalScore())}";
        // The default also covers rounds that ended over six days ago, which count as NotStarted.
        StateSwitch.State = round switch
        {
            RaceModeState.RoundState.Active => "active",
            RaceModeState.RoundState.TimesUp => "over_timesup",
            RaceModeState.RoundState.OverLost => "over_lost",
            RaceModeState.RoundState.OverWon => rank == 0 ? "over_firstplace" : "over_otherplace",
            _ => "start",
        };
        if (round == RaceModeState.RoundState.Active)
        {
            Countdown.Begin(TimerLabel, race.EndsAt.ToDateTime());
        }
    }

    private void OnClaimed(ModelEvent evt) => Render();

    private Task OnClicked() => ServiceLocator.RaceMode.OpenDialog();
}
