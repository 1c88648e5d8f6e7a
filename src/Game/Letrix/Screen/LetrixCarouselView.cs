/*
 * Keeps the card in step with the active word. Render loads the board and word asynchronously,
 * fills the texts and starts the countdown, while Update refreshes the switches and renders again
 * once the word's end time is reached. Both share _activeWord, which is null while there is
 * nothing to show or play. A click opens the game, after a video if the board requires one and the
 * word hasn't been started.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The word game's card on the home screen. It shows today's result and when the next word starts.</summary>
public sealed class LetrixCarouselView : CarouselScrollerItem
{
    private const string VideoSource = "letrix_play_again";

    public TextLabel Title = null!;
    public TextLabel TimerText = null!;

    /// <summary>Shows how many words were found in a row.</summary>
    public SceneObject StreakContainer = null!;
    public TextLabel StreakText = null!;

    /// <summary>"playable" or "waiting".</summary>
    public StateSwitch UnlockedStateSwitch = null!;

    /// <summary>"win" or "lose".</summary>
    public StateSwitch WaitingStateSwitch = null!;

    /// <summary>Marks a word in hard mode, which requires players to use every hint.</summary>
    public SceneObject HardMode = null!;

    /// <summary>Marks a word that is paid for with a video.</summary>
    public SceneObject VideoSign = null!;

    private int _playableBoardEtid;
    private bool _playableBoardRv;
    private LetrixTimeLimitedWord? _activeWord;

    private static LetrixManager Letrix => ServiceLocator.LetrixManager;

    private LetrixBoardWordState? WordState => Letrix.TryGetBoardWordState(_activeWord, out var state) ? state : null;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render().WrapErrors();
    }

    protected override void Update()
    {
        if (_activeWord is not { } word)
        {
            return;
        }

        if (word.endTime <= GameTime.Now)
        {
            // The next word is available.
            _activeWord = null;
            // Clearing the word first makes later updates return early while Render awaits, so an
            // expired word triggers one render instead of one per frame.
            Render().WrapErrors();
        }
        else
        {
            var state = WordState;
            bool isOver = state?.Finished == true;
            // A word without any state yet also counts as not started, so the sign shows for it
            // too.
            VideoSign.SetActive(_playableBoardRv && state?.LastStartTime is null);
            UnlockedStateSwitch.State = isOver ? "waiting" : "playable";
            if (isOver)
            {
                WaitingStateSwitch.State = state!.FinishedCorrectly ? "win" : "lose";
            }
        }
    }

    private async Task Render()
    {
        var board = await Letrix.GetPlayableBoard();
        // Without a playable board, the card falls back to the easy board, and no video is
        // required.
        _playableBoardEtid = board is null ? Letrix.EasyBoardEtid : Letrix.GetGameBoardEtid(board.BoardLocEtid, Letrix.WordLocale);
        _playableBoardRv = board?.RequireRv == true;
        _activeWord = await Letrix.GetActiveWord(_playableBoardEtid) as LetrixTimeLimitedWord;
        // The view may have been destroyed during the awaits, so this check must come before any
        // label is touched.
        if (IsDestroyed || _activeWord is not { IsValid: true })
        {
            return;
        }

        int streak = GameState.Player.LetrixStreakState?.CurrentStreak ?? 0;
        StreakContainer.SetActive(Letrix.IsStreakEnabled && streak > 0);
        StreakText.Text = StringUtils.FormatNumber(streak);
        Title.Text = Loc.alize(Letrix.IsFinished(Letrix.EasyBoardEtid) ? "letrix_card_more" : "letrix_card_title");
        HardMode.SetActive(Letrix.IsHardMode(_playableBoardEtid));
        Countdown.Begin(TimerText, _activeWord.endTime);
        // Sets the switches at once instead of leaving the old ones until the next update.
        Update();
    }

    private async Task OnClicked()
    {
        if (_activeWord is null)
        {
            return;
        }

        if (_playableBoardRv && WordState?.LastStartTime is null)
        {
            // Update may have cleared or replaced the word during the video, so it is read again
            // here. If it is gone, nothing is opened.
            if (!await SpawnRewardedVideo.Watch(VideoSource) || _activeWord is not { } word)
            {
                return;
            }

            await Letrix.OpenWord(word, 0);
        }

        await Letrix.BeginLetrixGame(_playableBoardEtid, "lobby", "", isProgressionQuest: false);
    }
}
