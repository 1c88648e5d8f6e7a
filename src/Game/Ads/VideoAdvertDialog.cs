using Studio.Engine;

namespace Studio.Game;

/// <summary>Stands for a video advert: a card over the whole screen that counts down. Closed before its end it earns nothing.</summary>
public sealed class VideoAdvertDialog : BaseDialog<VideoAdvertDialogParams>
{
    public const int Seconds = 5;

    public ProgressBar Progress = null!;
    public TextLabel TimeText = null!;
    public SceneObject Running = null!;
    public SceneObject Finished = null!;

    public static Task<bool> Display() => new VideoAdvertDialogParams().Open();

    protected override void Show()
    {
        Finished.SetActive(false);
        Run().WrapErrors();
    }

    private async Task Run()
    {
        Progress.Bar.Fill = 0;
        Progress.Bar.FillTo(1, Seconds).Ease(Ease.Linear);
        for (int left = Seconds; left > 0; left--)
        {
            TimeText.Text = Loc.alize("video_reward_in", "seconds", StringUtils.FormatNumber(left));
            await Wait(1);
        }

        Parameters.Result = true;
        Running.SetActive(false);
        Finished.SetActive(true);
        ServiceLocator.Sound.PlayClip("LevelComplete");
    }
}
