using Studio.Engine;

namespace Studio.Game;

/// <summary>Plays a clip when its object is enabled.</summary>
public sealed class AnimatorPlayComponent : Component
{
    /// <summary>The clip player, if it isn't on the same object.</summary>
    public ClipPlayer? Animator;

    public string AnimationState = "Idle";
    public bool PlayAutomatically;

    public void Play()
    {
        Animator ??= GetComponent<ClipPlayer>();
        if (Animator.Exists())
        {
            Animator.Enabled = true;
            Animator.Play(AnimationState);
        }
    }

    public void Stop()
    {
        if (Animator.Exists())
        {
            Animator.Reset();
            Animator.Enabled = false;
        }
    }

    protected override void OnEnable()
    {
        if (PlayAutomatically)
        {
            Play();
        }
    }

    protected override void OnDisable() => Stop();
}
