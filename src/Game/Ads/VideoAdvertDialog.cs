using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A full-screen advert for one of the game's own modes. A rewarded video grants nothing if closed before its end. Any other advert closes by itself.
/// </summary>
public sealed class VideoAdvertDialog : BaseDialog<VideoAdvertDialogParams>
{
    public const int Seconds = 5;

    /// <summary>Closes a finished video after this time, so that players who left the device find the game and their reward.</summary>
    private const float SecondsToStay = 60;

    public ProgressBar Progress = null!;
    public TextLabel TimeText = null!;
    public SceneObject Running = null!;
    public SceneObject Finished = null!;

    /// <summary>Its states are the advertised modes, shown in turn.</summary>
    public StateSwitch Advert = null!;

    public static Task<bool> Display(AdFormat format = AdFormat.Rewarded) => new VideoAdvertDialogParams { Format = format }.Open();

    protected override void Show()
    {
        HouseAdverts.Show(Advert, GameApp.Current.State.AdvertsShown++);
        Finished.SetActive(false);
        Run().WrapErrors();
    }

    private async Task Run()
    {
        bool isRewarded = Parameters.Format == AdFormat.Rewarded;
        Progress.Bar.Fill = 0;
        Progress.Bar.FillTo(1, Seconds).Ease(Ease.Linear);
        for (int left = Seconds; left > 0; left--)
        {
            TimeText.Text = Loc.alize(isRewarded ? "video_reward_in" : "advert_goes_on_in", "seconds", StringUtils.FormatNumber(left));
            await Wait(1);
        }

        Parameters.Result = true;
        if (!isRewarded)
        {
            Close();
            return;
        }

        Running.SetActive(false);
        Finished.SetActive(true);
        await Wait(SecondsToStay);
        Close();
    }
}
