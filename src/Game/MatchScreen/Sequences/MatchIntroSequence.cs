/*
 * Presents a match before play begins. Show fills the content while it is still hidden and starts
 * the Present routine, which reveals it, plays the animation, has the turn order rolled if the
 * experiment is on, fades out and calls Hide to report the end. A pretended search for an opponent
 * only selects another clip and fills the scrolling profiles in the background.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The intro of a match: shows both players and, in some experiments, who begins.</summary>
public sealed partial class MatchIntroSequence : SequenceBehaviour
{
    private static readonly Logger _log = Logger.For<MatchIntroSequence>();

    public CanvasGroup MatchStartContent = null!;

    /// <summary>Hidden while the avatars load.</summary>
    public List<SceneObject> HideUntilAnimStarts = [];

    public ClipPlayer MatchStartAnimation = null!;
    public PlayerProfileWidget PlayerProfileWidget = null!;
    public List<PlayerProfileWidget> OpponentProfileWidget = [];

    /// <summary>The players that scroll past while the game pretends to look for an opponent.</summary>
    public List<PlayerProfileWidget> MatchStartRandomProfiles = [];

    /// <summary>The current season, if the match counts for it.</summary>
    public SceneObject SeasonPlace = null!;
    public ZomperSeasonsPanel Season = null!;

    /// <summary>"hard" or "veryhard" for especially strong bots.</summary>
    public StateSwitch Strength = null!;
    public SceneObject GoalContainer = null!;
    public TextLabel GoalLabel = null!;

    private static bool IsTurnOrderRolled => GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) == 1;

    public void Show(string matchId, bool simulateLookingForOpponent, Action finished)
    {
        // Goes first, because it stores the callback and hides the content through ResetUI.
        Show(finished);
        var match = ServiceLocator.Zomper.GetMatch(matchId)!;
        PlayerProfileWidget.SetupAsMe();
        OpponentProfileWidget.ForEach(widget => widget.SetupAsOpponent(matchId));
        ShowRecords(match);
        int bot = match.DeserializedGameState?.BotDifficultyEtid ?? 0;
        // Only a classic match against a bot that counts as hard gets a strength. One difficulty
        // id gives "veryhard", the others "hard".
        Strength.SetState(!match.IsClassicMatch || !FeatureHardBotManager.IsHard(bot) ? "" : bot == KnownETs.VeryHardBotDifficulty ? "veryhard" : "hard");
        // The order of the conditions matters: ShowCurrentSeason is only called for a classic
        // match with seasons unlocked, and its result then decides whether the place is visible.
        SeasonPlace.SetActive(match.IsClassicMatch && ServiceLocator.ZomperSeasons.IsUnlocked && Season.ShowCurrentSeason());
        GoalContainer.SetActive(IsTurnOrderRolled);
        GoalLabel.Text = MatchKind.Of(match).GetTitle(match);
        this.StartRoutine(Present(match, simulateLookingForOpponent));
    }

    public override void ResetUI() => MatchStartContent.SceneObject.SetActive(false);

    private IEnumerator Present(Match match, bool simulateLookingForOpponent)
    {
        SetVisibility(MatchStartContent, true);
        HideUntilAnimStarts.SafeSetActive(false);
        HideTurnOrder();
        if (simulateLookingForOpponent)
        {
            // Not awaited, so that slow loading doesn't hold up the intro. The profiles may still
            // change while the clip is running.
            FillRandomProfiles().WrapErrors();
        }

        yield return Wait.Seconds(0.5);
        HideUntilAnimStarts.SafeSetActive(true);
        ServiceLocator.Sound.PlayClip("MatchStart");
        yield return MatchStartAnimation.Play(simulateLookingForOpponent ? "IntroMatchStartSlot" : "IntroMatchStartNew");
        if (IsTurnOrderRolled)
        {
            yield return RollTurnOrder(match);
        }

        yield return Wait.Seconds(0.8);
        // The fade also deactivates the content, so Hide only has to report the end.
        yield return FadeAsync(MatchStartContent, fadeIn: false, 0.2f, setActive: true);
        Hide();
    }

    /// <summary>Fills the scrolling profiles with random bots. If there are too few bots, the layout's own profiles are kept.</summary>
    private async Task FillRandomProfiles()
    {
        var social = ServiceLocator.Social;
        if (social.Bots.BotCount < MatchStartRandomProfiles.Count)
        {
            _log.Info("There are too few bots for the opponent search animation");
            return;
        }

        // The front of this shuffled copy is the random choice. Loading and pairing both take
        // their ids from there, so they agree.
        long[] ids = [.. social.Bots.BotPlayerIds];
        GameApp.Current.Random.Shuffle(ids);
        await social.Profiles.LoadPlayerProfiles([.. ids.Take(MatchStartRandomProfiles.Count)]);
        foreach (var (widget, id) in MatchStartRandomProfiles.Zip(ids))
        {
            // A widget may have been destroyed while the profiles were loading.
            widget.Live()?.Setup(id);
        }
    }
}
