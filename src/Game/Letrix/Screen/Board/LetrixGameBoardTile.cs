/*
 * Shows one letter in one of five looks and plays the movements of its tile. Each look is an
 * object of its own, and SetTileState activates the one that matches. Flips, jumps and shakes move
 * the container and return a task that the board awaits, while fades and the punch of a typed
 * letter simply run. Methods that can be called again before they have finished stop the old
 * tweens first.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter tile of the word game. It flips to reveal a result, jumps when the word is right and shakes when a guess is rejected.</summary>
public sealed class LetrixGameBoardTile : Component
{
    /// <summary>The part that moves, so that the tile itself keeps its position.</summary>
    public RectTransform Container = null!;
    public TextLabel LetterText = null!;
    public SceneObject NormalState = null!;
    public SceneObject HighlightedState = null!;
    public SceneObject CorrectState = null!;
    public SceneObject InWordState = null!;
    public SceneObject NotUsedState = null!;

    /// <summary>Flashes when a word is rejected.</summary>
    public CanvasGroup InvalidState = null!;

    public float SlScale = 0.28f;
    public float SlDuration = 0.24f;
    public float LrDuration = 0.34f;
    /// <summary>
    /// Shorter than a flip, so neighbouring flips overlap. Five tiles are done after 4 × 0.22 +
    /// 0.34 = 1.22 seconds.
    /// </summary>
    public float LrDelay = 0.22f;
    public float WcDuration = 0.62f;
    public float WcDelay = 0.09f;
    public float WcUpOffset = 48;
    public float WcDownOffset = -12;
    public float IwDuration = 0.4f;
    public float IwFadeDuration = 0.25f;
    public float IwOffset = 16;

    public CanvasGroup CG => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>
    /// Read from what is shown, so during a reveal it changes only when the tile is turned halfway.
    /// </summary>
    public bool IsCorrectState => CorrectState.ActiveSelf;

    /// <summary>
    /// Only the display is in upper case; the board keeps the letter as it was given.
    /// </summary>
    public void SetLetter(string letter) => LetterText.Text = letter.ToUpperInvariant();

    public void SetTileState(TileState state)
    {
        NormalState.SetActive(state == TileState.Normal);
        HighlightedState.SetActive(state == TileState.Highlighted);
        CorrectState.SetActive(state == TileState.Correct);
        InWordState.SetActive(state == TileState.InWord);
        NotUsedState.SetActive(state == TileState.NotUsed);
    }

    public void FadeIn(float duration, float delay) => Fade(0, 1, duration, delay);

    public void FadeOut(float duration, float delay) => Fade(1, 0, duration, delay);

    public void PlayLetterSetAnim()
    {
        // When letters are typed quickly, the last punch may still be running. Stopping it and
        // resetting the scale keeps the next one from starting at a distorted size.
        LetterText.Transform.KillTweens();
        LetterText.Transform.SafeSetScale(1);
        LetterText.Transform.PunchScale(SlScale, SlDuration, 1, 0);
    }

    /// <summary>Flips the tile to its new state, delayed by its position in the row.</summary>
    public Task PlayLetterRevealAnim(int delayIndex, TileState state, Action? turned = null) => new Sequence()
        .Wait(LrDelay * delayIndex)
        .Append(Container.ScaleXTo(0, LrDuration / 2).Ease(Ease.InSine))
        .Append(() =>
        {
            // The tile has no width at this moment, so the change of look isn't seen. The sound
            // and the callback happen at the same time as the new look.
            SetTileState(state);
            PlayLetterRevealSound(state);
            turned?.Invoke();
        })
        .Append(Container.ScaleXTo(1, LrDuration / 2).Ease(Ease.OutSine))
        .Ended;

    public void PlayLetterRevealSound(TileState state)
    {
        string? clip = state switch
        {
            TileState.Correct => "LetterScoreCorrect",
            TileState.InWord => "WordOfTheDayLetterCorrect",
            TileState.NotUsed => "LetterSnap",
            _ => null,
        };
        if (clip is not null)
        {
            ServiceLocator.Sound.PlayClip(clip);
        }
    }

    /// <summary>
    /// The three parts take 0.3, 0.4 and 0.3 of the duration, so they fill it exactly and end at
    /// the resting height. The last of five tiles lands after 4 × 0.09 + 0.62 = 0.98 seconds.
    /// </summary>
    public Task PlayWordCorrectAnim(int delayIndex) => new Sequence()
        .Wait(WcDelay * delayIndex)
        .Append(Container.MoveYTo(WcUpOffset, 0.3f * WcDuration).Ease(Ease.InOutQuad))
        .Append(Container.MoveYTo(WcDownOffset, 0.4f * WcDuration).Ease(Ease.InOutQuad))
        .Append(Container.MoveYTo(0, 0.3f * WcDuration).Ease(Ease.InOutQuad))
        .Ended;

    public Task PlayInvalidAnim()
    {
        // A second rejection during the shake starts it afresh instead of letting two sequences
        // pull at the same tile.
        InvalidState.KillTweens();
        Container.KillTweens();
        InvalidState.Alpha = 1;
        // The shake swings to both sides and ends at 0, so the tile stays in line. The flash fades
        // only afterwards, which makes 0.4 + 0.25 = 0.65 seconds in all.
        return new Sequence()
            .Append(Container.MoveXTo(IwOffset, 0.2f * IwDuration).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(-IwOffset, 0.3f * IwDuration).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(IwOffset, 0.3f * IwDuration).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(0, 0.2f * IwDuration).Ease(Ease.InOutQuad))
            .Append(InvalidState.FadeTo(0, IwFadeDuration).Ease(Ease.InOutQuad))
            .Ended;
    }

    private void Fade(float from, float to, float duration, float delay)
    {
        // An earlier fade would compete for the same alpha. The start value is set before the
        // delay, so a tile that waits to fade in is already invisible.
        CG.KillTweens();
        CG.Alpha = from;
        CG.FadeTo(to, duration).Delay(delay);
    }
}
