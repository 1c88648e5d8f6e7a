using Studio.Engine;

namespace Studio.Game;

/// <summary>A text whose letters come in one by one.</summary>
public sealed class AnimatedTextLabel : TextLabel
{
    /// <summary>The movement begins with the label; off: it waits to be told.</summary>
    public bool StartsByItself = true;

    /// <summary>The time from one letter to the next. A long text is quicker, so that none takes longer than <see cref="MostSeconds"/>.</summary>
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

    /// <summary>Shows all letters where they belong.</summary>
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
