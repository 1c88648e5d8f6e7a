using Studio.Engine;

namespace Studio.Game;

/// <summary>Congratulates the player on a word, more enthusiastically the fewer guesses it took.</summary>
public sealed class LetrixCelebrationOverlay : Component
{
    private const float FadeSeconds = 0.3f;

    /// <summary>The texts by number of guesses, from 0. Higher numbers use the last entry.</summary>
    public List<GuessTexts> GuessTexts = [];

    public AnimatedTextLabel CelebrationText = null!;
    public AnimatedTextLabel SubText = null!;
    public CanvasGroup Container = null!;
    public SceneObject FeedbackContainer = null!;

    /// <summary>Completes when the player has had time to enjoy it.</summary>
    public async Task Show(int guesses)
    {
        Clear();
        var texts = GuessTexts[Math.Clamp(guesses, 0, GuessTexts.Count - 1)].Texts;
        CelebrationText.Text = Loc.alize(texts[GameState.Player.Random.RollExclusive(0, texts.Count)]);
        Container.SceneObject.SetActive(true);
        FeedbackContainer.SetActive(true);
        Container.IsInteractable = Container.BlocksTouches = true;
        Container.FadeTo(1, FadeSeconds);
        await Play(CelebrationText, 0.2);
        await Play(SubText, 0.5);
        await App.Waits.Seconds(1.8);
    }

    /// <summary>Fades out while the next dialog opens above it.</summary>
    public void Leave()
    {
        Container.IsInteractable = Container.BlocksTouches = false;
        Container.FadeTo(0, FadeSeconds).Delay(0.15f).OnComplete(Clear);
    }

    public void Clear()
    {
        Container.KillTweens();
        Container.Alpha = 0;
        Container.IsInteractable = Container.BlocksTouches = false;
        Container.SceneObject.SetActive(false);
        FeedbackContainer.SetActive(false);
        CelebrationText.SafeSetActive(false);
        SubText.SafeSetActive(false);
    }

    private async Task Play(AnimatedTextLabel text, double delay)
    {
        await App.Waits.Seconds(delay);
        if (!text.IsDestroyed)
        {
            text.SafeSetActive(true);
            text.PlayImmediate();
        }
    }
}
