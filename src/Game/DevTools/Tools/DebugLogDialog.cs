/*
 * Reads the log once when the dialog opens and lists it, scrolled to the end, so lines logged
 * later don't appear in the open list. Clearing the log empties both the spooler and the list, and
 * so does choosing another level. An upload first loads a storage link and then sends the log, and
 * ends with either an error or the path of the log.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the latest lines of the device's log. Developers can set the log level, clear the log, and upload it to the services.</summary>
public sealed class DebugLogDialog : BaseDialog
{
    private static readonly Logger _log = Logger.For<DebugLogDialog>();

    public DropDown MaxLogLevel = null!;
    public RecyclingList Scroller = null!;
    public DebugLogListItem LogTextTemplate = null!;
    public TextLabel ErrorMessage = null!;

    /// <summary>Shows the URL of the uploaded log.</summary>
    public SceneObject LogUrlContainer = null!;

    public TextLabel LogUrlText = null!;

    public static void Display() => new DebugLogDialogParams().Show<DebugLogDialogParams>();

    protected override void Show()
    {
        ShowLogs(LogSpooler.GrabLogs());
        Scroller.ScrollPosition = Scroller.ScrollSize;
        LogUrlContainer.SetActive(false);
        ErrorMessage.Text = "";
        MaxLogLevel.Options = [.. Enum.GetNames<LogLevel>()];
        // The index doubles as the numeric level, here and in ChangeLevel. This needs the values
        // of LogLevel to run from 0 without gaps.
        MaxLogLevel.Index = (int)LogSpooler.MaxLogLevel;
        // Subscribed last, so that filling in the current level above can't call ChangeLevel.
        MaxLogLevel.Changed += ChangeLevel;
    }

    private void ShowLogs(List<string> logs) =>
        Scroller.Show([.. logs.Select((line, index) => (line, index))], LogTextTemplate, static (row, log) => row.Setup(log.line, log.index));

    private void ChangeLevel(int level)
    {
        // Without this check, choosing the current level again would clear the log.
        if (level != (int)LogSpooler.MaxLogLevel)
        {
            OnClearLogs();
            LogSpooler.MaxLogLevel = (LogLevel)level;
        }
    }

    private void OnClearLogs()
    {
        LogSpooler.ClearLogs();
        ShowLogs([]);
    }

    private Task OnUploadLogsClicked() => UploadLogs();

    private async Task UploadLogs()
    {
        LogUrlContainer.SetActive(false);
        ErrorMessage.Text = "";
        // Names the log both in the storage link and in the path shown at the end, so both have to
        // use this one value.
        string blobId = GameApp.Current.Clock.UtcNow.ToString("MM_dd_yyyy_hh_mm_ss", CultureInfo.InvariantCulture);
        if (!await WhileOpen(LogSpooler.LoadStorageLink(blobId)))
        {
            ErrorMessage.Text = "Failed to load storage link";
        }
        else if (!await WhileOpen(LogSpooler.SendLogs()))
        {
            ErrorMessage.Text = "Failed uploading logs";
        }
        else
        {
            _log.Info("Uploaded logs");
            LogUrlText.Text = string.Create(CultureInfo.InvariantCulture, $"{GameConstants.AppId}/{GameState.Player.Id}/Logs-{blobId}.txt");
            LogUrlContainer.SetActive(true);
        }
    }
}
