using Studio.Engine;

namespace Studio.Game;

/// <summary>A text whose letters appear one by one.</summary>
public sealed class AnimatedTextLabel : TextLabel
{
    /// <summary>Whether the animation starts with the label. If false, it must be triggered by code.</summary>
    public bool StartsByItself = true;

    /// <summary>Seconds between two letters. Long texts are faster, so that the whole animation takes at most <see cref="MostSeconds"/>.</summary>
    public float LetterSeconds = 0.035f;

    public float MostSeconds = 1.2f;

    public LetterEntrance Entrance = LetterEntrance.Pop;

    private Tween? _motion;

    public override void TriggerAnimIfRelevant()
    {
        if (!StartsByItself)
        {
            PlayAtEndOfFrame(skips: false).WrapErrors();
        }
    }

    /// <summary>Skips to the end, so that all letters are in place.</summary>
    public void SkipAnimation()
    {
        if (StartsByItself)
        {
            _motion?.Complete();
        }
        else
        {
            PlayAtEndOfFrame(skips: true).WrapErrors();
        }
    }

    public void PlayImmediate()
    {
        _motion?.Kill();
        int letters = Math.Max(1, Text.Length);
        float step = MathF.Min(LetterSeconds, MostSeconds / letters);
        float total = step * letters + LetterEntrances.Seconds;
        _motion = Tween.Value(0f, total, total, time => Motion = letter => LetterEntrances.PoseAt(Entrance, time - letter * step, Style.Size))
            .Ease(Ease.Linear).On(this).OnComplete(() => Motion = null);
        Motion = static _ => new LetterPose(Alpha: 0);
    }

    protected override void Start()
    {
        base.Start();
        IsTouchable = false;
        if (StartsByItself)
        {
            PlayImmediate();
        }
    }

    protected override void OnDisable()
    {
        _motion?.Kill();
        Motion = null;
    }

    private async Task PlayAtEndOfFrame(bool skips)
    {
        await App.Waits.EndOfFrame();
        if (IsActiveAndEnabled)
        {
            PlayImmediate();
            if (skips)
            {
                _motion?.Complete();
            }
        }
    }
}
