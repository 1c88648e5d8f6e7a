/*
 * Runs a prize wheel whose spins cost a rewarded video and are limited by a cooldown kept in the
 * album's state. Show picks the active album and keeps it in _album, on which the other methods
 * rely. BeginSpinWheel checks album, cooldown and video in that order before it turns the wheel,
 * and GetRest supplies the command that stores the next cooldown. Refresh swaps button and
 * overlay, and its countdown calls it again when the time is up.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The album's wheel of card packs, with a spin every two hours for a video.</summary>
public sealed class AlbumCardPackPrizeWheel : PrizeWheelDialog
{
    private const string VideoSource = "album_card_pack_prize_wheel";

    public SceneObject SpinButton = null!;
    public AlbumCardPackIapOffersUI CardPackIapOffers = null!;

    /// <summary>Covers the wheel during its cooldown.</summary>
    public SceneObject CooldownOverlay = null!;
    public TextLabel CooldownCounter = null!;

    private AlbumEventComponent? _album;

    /// <summary>
    /// Without a stored time this is default, the year 1, which lies before the current time, so
    /// the first spin is ready at once.
    /// </summary>
    public static DateTime NextSpin(AlbumEventComponent album) =>
        ServiceLocator.AlbumEventManager.GetAlbumEventState(album.EventEtid).NextAlbumPackWheelSpinAvailableTime?.ToDateTime() ?? default;

    /// <summary>Returns true if it was spun.</summary>
    public static Task<bool> DisplayAlbumCardPackPrizeWheel() => new PrizeWheelDialogParams
    {
        AssetName = "UI/Album/AlbumWheelDialog",
        PrizeWheelEtid = KnownETs.AlbumCardPackPrizeWheel,
        IsSystemDialog = false,
    }.Open();

    protected override void Show()
    {
        base.Show();
        _album = ServiceLocator.AlbumEventManager.GetActiveAlbumEvent();
        if (_album is null)
        {
            Close();
            return;
        }

        Refresh();
    }

    protected override PlayerCommand[] GetRest() => [AlbumEventAlbumPackPrizeWheelUsedCommand.Create(_album!.EventEtid)];

    protected override async Task BeginSpinWheel()
    {
        if (ServiceLocator.AlbumEventManager.GetActiveAlbumEvent()?.EventEtid != _album!.EventEtid)
        {
            // The album has ended meanwhile, so its wheel can't be spun any more.
            Close();
            return;
        }

        // The cooldown comes first, so that no video is played for a spin that isn't due yet.
        if (NextSpin(_album!) > GameTime.Now || !await SpawnRewardedVideo.WatchAny(VideoSource, VideoSource, 1))
        {
            return;
        }

        if (await Turn(() => Draw(GrantContextType.AlbumEventPrizeWheel)))
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        // A countdown or a finished spin can lead here after the dialog has closed.
        if (IsClosed)
        {
            return;
        }

        CardPackIapOffers.Display();
        var next = NextSpin(_album!);
        bool isReady = next <= GameTime.Now;
        SpinButton.SetActive(isReady);
        CooldownOverlay.SetActive(!isReady);
        if (!isReady)
        {
            Countdown.Begin(CooldownCounter, next, Refresh, "prize_wheel_available_in");
        }
    }
}
