using Studio.Engine;

namespace Studio.Game;

/// <summary>Manages dialogs on numbered layers. Each layer shows one dialog at a time; further requests for it are queued.</summary>
public sealed partial class UIManager
{
    /// <summary>Requests the next free layer above all open dialogs.</summary>
    public const int TOP_LAYER = -1;

    public Dictionary<int, SceneObject> DialogCanvases { get; } = [];

    public Dictionary<int, BaseDialog> CurrentlyDisplayedDialogs { get; } = [];

    public Dictionary<int, List<BaseDialogParams>> QueuedDialogs { get; } = [];

    /// <summary>The numbers of all layers, topmost first.</summary>
    public List<int> DialogSortOrder { get; } = [];

    /// <summary>Number of dialogs opened since the game started.</summary>
    public int DialogsShown { get; private set; }

    /// <inheritdoc cref="ScreenView.CanSpeak"/>
    public bool CanSpeak => ActiveScreen is { CanSpeak: true };

    public bool IsDialogOpen => IsBusy(0) || HasHigherDialogThanLayer(0);

    /// <summary>Shows a dialog, or queues it until its layer is free.</summary>
    public void ShowDialog(BaseDialogParams parameters)
    {
        if (_hasEnded)
        {
            // The game is restarting, so nobody would see the dialog.
            parameters.Cancel();
            return;
        }

        if (!DialogCanvases.ContainsKey(parameters.DialogLayer))
        {
            parameters.DialogLayer = GetNextEmptyLayerOnTop();
        }

        int layer = parameters.DialogLayer;
        if ((IsBusy(layer) && !parameters.IsSystemDialog) || HasHigherDialogThanLayer(layer))
        {
            QueuedDialogs[layer].Add(parameters);
        }
        else
        {
            DisplayDialogNow(parameters).WrapErrors();
        }
    }

    /// <summary>Called by a dialog that closes. Shows the next queued dialog unless there is an open one above it.</summary>
    public void OnDialogClosed(BaseDialog baseDialog)
    {
        var parameters = baseDialog.BaseParameters;
        Stats.Count(StatsAction.popup_closed, (StatsProp.name, parameters.AssetName));
        if (parameters.PlayCloseSound)
        {
            ServiceLocator.Sound.PlayClip("PopupClose");
        }

        if (ReferenceEquals(CurrentlyDisplayedDialogs.GetValueOrDefault(parameters.DialogLayer), baseDialog))
        {
            CurrentlyDisplayedDialogs.Remove(parameters.DialogLayer);
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { PopupClosed = new() { PopupName = baseDialog.GetType().Name } }, delay: true);
        ShowNextQueuedDialog();
    }

    public void CloseOpenDialogs()
    {
        foreach (var dialog in CurrentlyDisplayedDialogs.Values.Where(dialog => dialog.Exists()).ToArray())
        {
            dialog.Close();
        }
    }

    /// <summary>Closes all open dialogs as the back key does. Returns false if one of them can't be closed yet.</summary>
    public bool TryLeaveDialogs()
    {
        while (TopmostDialog is { } dialog)
        {
            if (dialog.CanBeLeft)
            {
                dialog.OnEscapePressed();
            }

            if (!dialog.IsClosed)
            {
                return false;
            }
        }

        return true;
    }

    internal async Task<BaseDialog> DisplayDialogNow(BaseDialogParams parameters)
    {
        DialogsShown++;
        Stats.Count(StatsAction.popup_opened, (StatsProp.name, parameters.AssetName));
        BaseDialog? dialog = null;
        try
        {
            dialog = await ServiceLocator.AssetManager.CreateAsset<BaseDialog>(parameters.AssetName)
                ?? throw new FileNotFoundException($"There is no dialog '{parameters.AssetName}'.");
            if (_hasEnded)
            {
                dialog.SceneObject.Destroy();
                parameters.Cancel();
                return dialog;
            }

            parameters.DialogLayer = GetNextEmptyLayerOnTop();
            dialog.SceneObject.SetParent(parameters.IsSystemDialog ? SystemCanvas : DialogCanvases[parameters.DialogLayer]);
            dialog.Transform.Stretch();
            dialog.SceneObject.GetOrAddComponent<HurryByTap>();
            CurrentlyDisplayedDialogs[parameters.DialogLayer] = dialog;
            KeepPicturesBelowDialogs();
            dialog.PrepareShow(parameters);
        }
        catch
        {
            // Completes the caller's task, and removes the half-filled dialog, which would cover the screen.
            parameters.End();
            dialog.Live()?.SceneObject.Destroy();
            ShowNextQueuedDialog();
            throw;
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { PopupOpened = new() { PopupName = dialog.GetType().Name } }, delay: true);
        return dialog;
    }

    internal void BuildDialogCanvas(int name)
    {
        var canvas = new SceneObject(name.ToString(System.Globalization.CultureInfo.InvariantCulture), DialogCanvas.Scene);
        canvas.SetParent(DialogCanvas);
        canvas.Transform.Stretch();
        DialogCanvases[name] = canvas;
        DialogSortOrder.Insert(0, name);
        QueuedDialogs[name] = [];
    }

    /// <summary>Returns the lowest free layer above the topmost dialog, and creates one if necessary.</summary>
    internal int GetNextEmptyLayerOnTop()
    {
        int free = TOP_LAYER;
        foreach (int layer in DialogSortOrder)
        {
            if (IsBusy(layer))
            {
                break;
            }

            free = layer;
        }

        if (free == TOP_LAYER)
        {
            free = DialogSortOrder[0] + 1;
            BuildDialogCanvas(free);
        }

        return free;
    }

    /// <summary>Returns true if a dialog is open or queued above a layer.</summary>
    internal bool HasHigherDialogThanLayer(int layer)
    {
        foreach (int above in DialogSortOrder)
        {
            if (above == layer)
            {
                return false;
            }

            if (IsBusy(above) || QueuedDialogs[above].Count > 0)
            {
                return true;
            }
        }

        return true;
    }

    /// <summary>Caches the picture of everything below the topmost dialog, so that the dialog's animations don't redraw it.</summary>
    internal void KeepPicturesBelowDialogs()
    {
        bool isBelow = SystemCanvas.Children.Count > 0;
        foreach (var canvas in DialogSortOrder.Select(layer => DialogCanvases[layer]).Concat([HUDCanvas, FeatureBarCanvas, SceneCanvas]))
        {
            if (canvas.GetComponent<PictureBoundary>() is { } boundary && !isBelow)
            {
                canvas.Destroy(boundary);
            }
            else if (isBelow && canvas.Children.Count > 0)
            {
                canvas.GetOrAddComponent<PictureBoundary>();
            }

            isBelow |= canvas.Parent == DialogCanvas && canvas.Children.Count > 0;
        }
    }

    private bool IsBusy(int layer) => CurrentlyDisplayedDialogs.GetValueOrDefault(layer).Exists();

    /// <summary>The open dialog that is above all others. System dialogs come first.</summary>
    internal BaseDialog? TopmostDialog => DialogSortOrder.Where(IsBusy).Select(layer => CurrentlyDisplayedDialogs[layer])
        .OrderByDescending(dialog => dialog.BaseParameters.IsSystemDialog).FirstOrDefault();

    private void ShowNextQueuedDialog()
    {
        foreach (int layer in DialogSortOrder)
        {
            if (IsBusy(layer))
            {
                return;
            }

            if (QueuedDialogs[layer] is [var next, ..] waiting)
            {
                waiting.RemoveAt(0);
                DisplayDialogNow(next).WrapErrors();
                return;
            }
        }
    }

    private void CancelDialogs()
    {
        List<BaseDialogParams> open =
        [
            .. CurrentlyDisplayedDialogs.Values.Where(dialog => dialog.Exists()).Select(dialog => dialog.BaseParameters),
            .. QueuedDialogs.Values.SelectMany(waiting => waiting),
        ];
        foreach (var waiting in QueuedDialogs.Values)
        {
            waiting.Clear();
        }

        open.ForEach(parameters => parameters.Cancel());
    }
}
