using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A tile with one letter, which turns over, hops and shakes.</summary>
public sealed class LetrixGameBoardTile : Component
{
    private const float FlipSeconds = 0.36f;
    private const float FlipDelay = 0.2f;
    private const float HopSeconds = 0.6f;
    private const float HopDelay = 0.08f;
    private const float HopHeight = 70;
    private const float ShakeSeconds = 0.4f;
    private const float ShakeWidth = 14;
    private const float InvalidFadeSeconds = 0.3f;

    public RectTransform Container = null!;
    public Label LetterText = null!;
    public SceneObject NormalState = null!;
    public SceneObject HighlightedState = null!;
    public SceneObject CorrectState = null!;
    public SceneObject InWordState = null!;
    public SceneObject NotUsedState = null!;
    public CanvasGroup InvalidState = null!;

    private SceneObject? _animationContainer;

    public CanvasGroup CG => SceneObject.GetOrAddComponent<CanvasGroup>();

    public bool IsCorrectState => CorrectState.ActiveSelf;

    private SceneObject[] States => [NormalState, HighlightedState, CorrectState, InWordState, NotUsedState];

    /// <param name="animationContainer">The layer on which the tile moves, above its neighbours.</param>
    public void Init(SceneObject animationContainer) => _animationContainer = animationContainer;

    public void SetLetter(string letter) => LetterText.Text = letter.ToUpperInvariant();

    public void SetTileState(TileState state)
    {
        for (int i = 0; i < States.Length; i++)
        {
            States[i].SetActive(i == (int)state);
        }
    }

    public void FadeIn(float duration, float delay) => Fade(0, 1, duration, delay);

    public void FadeOut(float duration, float delay) => Fade(1, 0, duration, delay);

    public void PlayLetterSetAnim()
    {
        LetterText.Transform.KillTweens();
        LetterText.Transform.LocalScale = Vector3.One;
        LetterText.Transform.PunchScale(0.25f, 0.25f, 4);
    }

    /// <summary>Turns the tile over to its new look.</summary>
    /// <param name="delayIndex">How many tiles turn before this one.</param>
    /// <param name="state">The look on its other side.</param>
    public Task PlayLetterRevealAnim(int delayIndex, TileState state) => OnTop(delayIndex * FlipDelay, async () =>
    {
        await Container.ScaleXTo(0, FlipSeconds / 2).Ease(Ease.Linear).Ended;
        if (!IsDestroyed)
        {
            SetTileState(state);
            PlayLetterRevealSound(state);
            await Container.ScaleXTo(1, FlipSeconds / 2).Ease(Ease.Linear).Ended;
        }
    });

    public static void PlayLetterRevealSound(TileState state)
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

    /// <summary>Hops in the wave over a word that was found.</summary>
    public Task PlayWordCorrectAnim(int delayIndex) => OnTop(delayIndex * HopDelay, () =>
    {
        float y = Container.AnchoredPosition.Y;
        return new Sequence()
            .Append(Container.MoveYTo(y + HopHeight, 0.3f * HopSeconds).Ease(Ease.InOutQuad))
            .Append(Container.MoveYTo(y - HopHeight / 6, 0.4f * HopSeconds).Ease(Ease.InOutQuad))
            .Append(Container.MoveYTo(y, 0.3f * HopSeconds).Ease(Ease.InOutQuad))
            .Ended;
    });

    /// <summary>Shakes its head at a word that was refused.</summary>
    public Task PlayInvalidAnim()
    {
        InvalidState.KillTweens();
        Container.KillTweens();
        InvalidState.Alpha = 1;
        Container.AnchoredPosition = Vector2.Zero;
        return new Sequence()
            .Append(Container.MoveXTo(ShakeWidth, 0.2f * ShakeSeconds).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(-ShakeWidth, 0.3f * ShakeSeconds).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(ShakeWidth, 0.3f * ShakeSeconds).Ease(Ease.InOutQuad))
            .Append(Container.MoveXTo(0, 0.2f * ShakeSeconds).Ease(Ease.InOutQuad))
            .Append(InvalidState.FadeTo(0, InvalidFadeSeconds).Ease(Ease.InOutQuad))
            .Ended;
    }

    /// <summary>A tile that goes while it moves takes its face along.</summary>
    protected override void OnDestroy()
    {
        if (Container.SceneObject is { IsDestroyed: false } face)
        {
            face.Destroy();
        }
    }

    private void Fade(float from, float to, float duration, float delay)
    {
        CG.KillTweens();
        CG.Alpha = from;
        CG.FadeTo(to, duration).Delay(Math.Max(0, delay));
    }

    private async Task OnTop(float delay, Func<Task> motion)
    {
        await GameApp.Current.Waits.Seconds(delay);
        if (IsDestroyed)
        {
            return;
        }

        Container.SceneObject.SetParent(_animationContainer ?? SceneObject, keepWorldPlace: true);
        await motion();
        if (!IsDestroyed)
        {
            Container.SceneObject.SetParent(SceneObject, keepWorldPlace: true);
            Container.AnchoredPosition = Vector2.Zero;
        }
    }
}
