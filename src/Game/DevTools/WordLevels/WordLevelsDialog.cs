/*
 * Draws one stage of the word level map and drives the level that is under way. Show picks the
 * stage of the player's next level, ShowStage draws what depends only on `_stage`, and Refresh
 * follows the player's state, from Show, on the beats of `_looks` and after each turn of the
 * stage. The button handlers mostly act through `_hand` and leave the redrawing to the next
 * Refresh. `_hand` changes only in BeginToPlay, and `_stage` only in Show and TurnTo, so the
 * drawing methods can rely on both.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows a map of the word levels, and lets developers play them. Since the game has no board for them, each button sends the commands that a board
/// would send.
/// </summary>
public sealed class WordLevelsDialog : BaseDialog
{
    public TextLabel StageText = null!;
    public SceneObject PreviousButton = null!;
    public SceneObject NextButton = null!;

    /// <summary>The spots on the map for the levels of the stage.</summary>
    public List<Panel> Spots = [];
    /// <summary>
    /// Runs parallel to `Spots`: the label at an index belongs to the spot at the same index, so
    /// both lists need an entry for each level of the largest stage.
    /// </summary>
    public List<TextLabel> SpotNumbers = [];
    public LevelMapAvatar Avatar = null!;
    public LevelMapSocialAvatar OtherPrefab = null!;

    public SceneObject LevelSection = null!;
    public List<DishLetter> Letters = [];
    public List<DailyPuzzleStar> Stars = [];
    public TextLabel LevelText = null!;
    public ProgressionBar Bar = null!;

    private readonly Pulse _looks = new(0.3);
    private readonly List<LevelMapSocialAvatar> _others = [];
    private EntityTemplate _stage = null!;
    /// <summary>
    /// Null while no level is under way, and also while the board of the current level is still
    /// being loaded.
    /// </summary>
    private WordLevelHand? _hand;
    /// <summary>
    /// The latest download of a board. It starts out completed, so that the first missing board can
    /// start one.
    /// </summary>
    private Task _loading = Task.CompletedTask;
    /// <summary>
    /// Counts the stars of the current hand whose effect has played, so that each plays once. A new
    /// hand sets it back to 0.
    /// </summary>
    private int _starsShown;

    public static WordLevelsDialogParams Display() => new WordLevelsDialogParams().Show<WordLevelsDialogParams>();

    protected override void Show()
    {
        GameState.FeatureBar?.HideAnimated().WrapErrors();
        GameState.ProgressionBar = Bar;
        Bar.Init();
        if (ServiceLocator.Social.Profiles.Me is { } me)
        {
            Avatar.Render(me);
        }

        // ShowStage and Refresh both read `_stage`, so it has to be set before they run.
        _stage = WordLevelComponent.GetStageForLevel(GameState.Player, ProgressionBar.FindNextLevel(GameState.Player)!)!;
        Avatar.StartFloatingAnimation();
        ShowStage();
        Refresh();
    }

    protected override void AfterClose() => GameState.FeatureBar?.ShowAnimated().WrapErrors();

    protected override void Update()
    {
        // Refresh needs the stage that Show has chosen, so it must not run for a dialog that has
        // no parameters or is closed.
        if (BaseParameters is not null && !IsClosed && _looks.Beats())
        {
            Refresh();
        }
    }

    private void ShowStage()
    {
        var stage = _stage.Components.WordStage;
        StageText.Text = Loc.alize("stage_label", "stageNum", StringUtils.FormatNumber(stage.StageId));
        // A neighbour's id of 0 or less means that there is none. Hiding the button then keeps
        // TurnTo from looking up a stage that doesn't exist.
        PreviousButton.SetActive(stage.PrevStageId > 0);
        NextButton.SetActive(stage.NextStageId > 0);
        Spots.ShowEach(stage.WordLevels.Index(), (_, level) => SpotNumbers[level.Index].Text = StringUtils.FormatNumber(ET.Get(level.Item)!.Components.WordLevelReference.LevelId));
        ShowOthers(stage.StageId).WrapErrors();
    }

    private async Task ShowOthers(int stage)
    {
        // The avatars of the stage before are hidden ahead of the request, or they would stand on
        // the new map until the answer arrives.
        OtherPrefab.SceneObject.SetActive(false);
        _others.SafeSetActive(false);
        var found = await WhileOpen(ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(stage));
        // The developer may have turned the map during the request. If the answer for stage 3
        // arrives while stage 4 is shown, it is dropped, and the avatars of stage 4 stay
        // untouched.
        if (_stage.Components.WordStage.StageId == stage && found.TryGetValue(stage, out var players))
        {
            _others.ShowEach(OtherPrefab, players, (view, player) =>
            {
                view.Render(player);
                view.ClickHandler = static shown => AlertDialog.Display(shown.CurrentProfile!.ScreenName, $"Player {shown.CurrentProfile.PlayerId}", "OK").WrapErrors();
            });
        }
    }

    /// <summary>Updates the view, because other dialogs may have changed the state.</summary>
    private void Refresh()
    {
        var player = GameState.Player;
        var state = WordLevelHand.FindLevel(player);
        // While a board is missing, `_hand` stays null and differs from the state, so each Refresh
        // calls BeginToPlay again until the board is there. When the level ends, the state is null
        // and the hand is dropped the same way.
        if (state != _hand?.State)
        {
            BeginToPlay(state);
        }

        var level = state?.EntityTemplate ?? ProgressionBar.FindNextLevel(player);
        // Gives -1 if the level isn't part of the shown stage, which hides the avatar.
        int place = _stage.Components.WordStage.WordLevels.IndexOf(level?.EntityTemplateId ?? 0);
        Avatar.SceneObject.SetActive(place >= 0);
        if (place >= 0 && Avatar.SceneObject.Parent != Spots[place].SceneObject)
        {
            Avatar.SceneObject.SetParent(Spots[place].SceneObject);
        }

        ShowLevel();
    }

    private void BeginToPlay(WordLevelPersistentState? state)
    {
        string? key = state?.EntityTemplate?.Components.WordLevelReference.ReferencedLevelId;
        // Only a board that is available at once makes a hand. Otherwise the branch below starts a
        // download, and a later Refresh tries again. IsCompleted is also true for a failed task,
        // so a failure doesn't block the next attempt.
        _hand = key is not null && ServiceLocator.LevelData.LoadLevelImmediate(key) is { } board ? new(state!, board) : null;
        _starsShown = 0;
        if (_hand is not null)
        {
            Letters.ShowEach(_hand.Board.Word.ToUpperInvariant(), static (view, letter) => view.SetLetter(letter.ToString()));
            Stars.ShowEach(_hand.Board.GetStarThresholds(), static (star, words) => star.SetThreshold(words));
            Bar.HideAnimated().WrapErrors();
        }
        else if (key is not null && _loading.IsCompleted)
        {
            _loading = ServiceLocator.LevelData.LoadLevelAsync(key);
        }
    }

    private void ShowLevel()
    {
        LevelSection.SetActive(_hand is not null);
        if (_hand is null)
        {
            LevelText.Text = WordStageComponent.HasCollectedRewards(GameState.Player, _stage) ? "The reward of this stage is claimed." : "No level is under way.";
            return;
        }

        LevelText.Text = _hand.Describe();
        // With thresholds of 3, 6 and 10 and 6 words found, this gives 2, so the loop plays the
        // stars 0 and 1. The next Refresh finds `_starsShown` at 2 and plays nothing.
        int stars = _hand.Board.GetStarThresholds().Count(words => _hand.State.CurrentWordsFound.Count >= words);
        for (; _starsShown < stars; _starsShown++)
        {
            Stars[_starsShown].PlayIntroPFX();
        }
    }

    private Task OnPreviousClicked() => TurnTo(_stage.Components.WordStage.PrevStageId);

    private Task OnNextClicked() => TurnTo(_stage.Components.WordStage.NextStageId);

    private async Task TurnTo(int stage)
    {
        // The stage changes only once the avatar has shrunk, so that its move to another spot in
        // Refresh isn't seen. It pops back in at the new place.
        await WhileOpen(Avatar.ShrinkAndHideForRegionTransition());
        _stage = ET.Get(stage)!;
        ShowStage();
        Refresh();
        await WhileOpen(Avatar.PopBackInFromRegionTransition());
    }

    private Task OnStageClicked() => StageDetailsDialog.Display(_stage);

    private Task OnWordClicked() => FindWord(isBonus: false);

    private Task OnBonusWordClicked() => FindWord(isBonus: true);

    private async Task FindWord(bool isBonus)
    {
        if (_hand is not null && await _hand.FindWord(isBonus) is { } word)
        {
            // Each letter view uses up one character of the word, so that repeated letters select
            // just as many views. For "ADD" and the views D, A, D, E, the rest goes from "ADD" to
            // "AD", "D" and "", and E is deselected.
            string left = word.ToUpperInvariant();
            foreach (var letter in Letters.Where(letter => letter.SceneObject.ActiveSelf))
            {
                int place = left.IndexOf(letter.Letter.Text, StringComparison.Ordinal);
                letter.SetSelected(place >= 0);
                left = place >= 0 ? left.Remove(place, 1) : left;
            }
        }
    }

    private Task OnBonusWordsClicked() => BonusWordsDialog.Display(_hand?.State.CurrentBonusWordsFound.ToList() ?? []);

    private Task OnShuffleClicked() => _hand?.Shuffle() ?? Task.CompletedTask;

    private Task OnLetterClicked() => _hand?.RevealLetter() ?? Task.CompletedTask;

    private Task OnLayoutClicked() => _hand?.ChangeLayout() ?? Task.CompletedTask;

    private Task OnMistakeClicked() => _hand?.MakeMistake() ?? Task.CompletedTask;

    private async Task OnCompleteClicked()
    {
        // Keeps the hand in a local, because a Refresh during the awaits below can set `_hand` to
        // null once the level is over.
        if (_hand is not { } hand)
        {
            return;
        }

        foreach (var grant in await hand.Complete())
        {
            FlyUpText.Play(grant.GrantSubjectId, grant.GrantAmount, 0, system: false).WrapErrors();
        }

        await WhileOpen(Bar.PlayLevelComplete(hand.Level.EntityTemplateId));
        Bar.CrossFadeToPlayButton();
    }

    /// <summary>Starts the level after the last one that the player started, continuing with the next stage if necessary.</summary>
    private async Task OnNextLevelClicked()
    {
        var player = GameState.Player;
        // Falls back to FindNextLevel if no level was attempted, if its template is gone or if no
        // level follows it.
        var next = (player.LastLevelAttempted > 0 && ET.Get(player.LastLevelAttempted) is { } last
            ? WordLevelComponent.GetNextLevel(player, last)
            : null) ?? ProgressionBar.FindNextLevel(player);
        if (next is not null)
        {
            await ServiceLocator.LevelData.LoadLevelAsync(next.Components.WordLevelReference.ReferencedLevelId);
            await StageDetailsDialog.BeginLevel(next);
        }
    }

    private async Task OnRewardClicked()
    {
        if ((await ClaimStageRewardCommand.Create(_stage.EntityTemplateId).Enqueue()).Given is { Count: > 0 } given)
        {
            await IAPCelebrationDialog.Display(given, isSystemDialog: false);
        }
    }

    /// <summary>Adds the boards of all word levels to the queue of daily puzzles, so that the game downloads them in advance.</summary>
    private Task OnDailyPuzzlesClicked() => UpdateDailyPuzzleQueueCommand.Create(
        GameState.Player.GetEntityTemplatesByTag(EntityTag.WordLevel, includeAbstract: false).Select(level => level.Components.WordLevelReference.ReferencedLevelId)).Enqueue();
}
