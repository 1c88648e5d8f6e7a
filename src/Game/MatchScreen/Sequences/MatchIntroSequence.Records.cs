using Studio.Engine;

namespace Studio.Game;

// Shows each player's level, wins against the other, and dice.
public sealed partial class MatchIntroSequence
{
    public Chip MyLevel = null!;
    public Chip TheirLevel = null!;
    public Chip MyWins = null!;
    public Chip TheirWins = null!;
    /// <summary>Contains the opponent's level and wins. Hidden if there are neither, which centres the name.</summary>
    public SceneObject TheirRecord = null!;
    public GameDice MyDie = null!;
    public GameDice TheirDie = null!;

    private void ShowRecords(Match match)
    {
        var opponent = match.OpponentProfile;
        opponent?.ParseIfNecessary();
        ShowCount(MyLevel, GameState.Player.PlayerLevel);
        ShowCount(TheirLevel, opponent is null ? 0 : opponent.IsBot ? opponent.Level : opponent.XpLevel);
        var (mine, theirs) = match.Wins;
        ShowCount(MyWins, mine, mine + theirs > 0);
        ShowCount(TheirWins, theirs, mine + theirs > 0);
        TheirRecord.SetActive(TheirLevel.SceneObject.ActiveSelf || TheirWins.SceneObject.ActiveSelf);
        ShowDie(MyDie, GameState.Player.Id);
        ShowDie(TheirDie, match.OpponentId);
    }

    private static void ShowCount(Chip chip, int count, bool? isShown = null)
    {
        chip.Text = StringUtils.FormatNumber(count);
        chip.SceneObject.SetActive(isShown ?? count > 0);
    }

    /// <summary>Shows a player's die, unless dice are rolled to decide who begins.</summary>
    private static void ShowDie(GameDice die, long owner)
    {
        die.OwnerId = owner;
        die.Setup(6, null);
        die.SceneObject.SetActive(!IsTurnOrderRolled);
    }
}
