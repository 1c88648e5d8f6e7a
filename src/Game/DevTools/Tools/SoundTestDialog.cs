/*
 * Browses the groups of audio clips and the variations in each, using one index for either level.
 * The step handlers wrap their index and call Refresh, which reads the labels' texts from both.
 * PlayGroup plays by the group's name, while PlayVariation passes the name of the selected
 * variation. The dialog also listens to the device's mute state from Show until it is closed or
 * destroyed.
 */
namespace Studio.Game;

/// <summary>Plays all sounds by name. Some have several variations, of which the game selects one at random.</summary>
public sealed class SoundTestDialog : BaseDialog
{
    public TextLabel GroupLabel = null!;
    public TextLabel GroupCountLabel = null!;
    public TextLabel VariationLabel = null!;
    public TextLabel VariationCountLabel = null!;
    public TextLabel DeviceMutedLabel = null!;

    private List<string> _groups = [];
    private int _activeGroupIndex;
    private int _activeVariationIndex;

    private List<string> Variations => _groups.Count == 0 ? [] : App.Audio.Clips.Groups[_groups[_activeGroupIndex]];

    public static SoundTestDialogParams Display() => new SoundTestDialogParams().Show<SoundTestDialogParams>();

    protected override void Show()
    {
        // A copy of the names, so that an index keeps pointing to the same group while the dialog
        // is open.
        _groups = [.. App.Audio.Clips.Groups.Keys];
        ServiceLocator.Sound.OnDeviceMuteStateChanged += ShowMute;
        Refresh();
    }

    protected override void BeforeClose() => ServiceLocator.Sound.OnDeviceMuteStateChanged -= ShowMute;

    /// <summary>If the game restarts, the dialog is destroyed without being closed first.</summary>
    protected override void OnDestroy()
    {
        // This can be the second call after a normal close. Removing a handler that is no longer
        // subscribed does nothing.
        BeforeClose();
        base.OnDestroy();
    }

    /// <summary>
    /// Handles steps of one in both directions: of 4 entries, -1 becomes 3 and 4 becomes 0. An
    /// empty list gives 0, as the remainder would otherwise divide by zero.
    /// </summary>
    private static int Wrap(int index, int count) => count == 0 ? 0 : (index + count) % count;

    private void ShowMute(bool isMuted) => DeviceMutedLabel.Text = $"Is Device Muted: {isMuted}";

    private void Refresh()
    {
        ShowMute(ServiceLocator.Sound.IsDeviceMuted);
        GroupCountLabel.Text = $"{_groups.Count} Groups";
        GroupLabel.Text = _groups.Count == 0 ? "NO GROUPS" : _groups[_activeGroupIndex];
        VariationCountLabel.Text = $"{Variations.Count} Voices / Variations";
        VariationLabel.Text = Variations.Count == 0 ? "NO VARIATIONS" : $"{GroupLabel.Text}\n({Variations[_activeVariationIndex]})";
    }

    private void PressSheetLeft() => StepGroup(-1);

    private void PressSheetRight() => StepGroup(1);

    private void PressKeyLeft() => StepVariation(-1);

    private void PressKeyRight() => StepVariation(1);

    private void StepGroup(int step)
    {
        _activeGroupIndex = Wrap(_activeGroupIndex + step, _groups.Count);
        // The old index could be out of range in a group with fewer variations, so it has to be
        // reset before Refresh uses it.
        _activeVariationIndex = 0;
        Refresh();
    }

    private void StepVariation(int step)
    {
        _activeVariationIndex = Wrap(_activeVariationIndex + step, Variations.Count);
        Refresh();
    }

    private void PlayGroup()
    {
        if (_groups.Count > 0)
        {
            ServiceLocator.Sound.PlayClip(_groups[_activeGroupIndex]);
        }
    }

    private void PlayVariation()
    {
        if (Variations.Count > 0)
        {
            ServiceLocator.Sound.PlayClip(Variations[_activeVariationIndex]);
        }
    }
}
