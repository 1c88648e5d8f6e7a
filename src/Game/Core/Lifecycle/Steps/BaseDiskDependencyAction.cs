namespace Studio.Game;

/// <summary>A step that keeps files on the device, and tells the player when the disk is full.</summary>
public abstract class BaseDiskDependencyAction : BaseDependencyAction
{
    /// <summary>Ends the step as the work ended.</summary>
    protected async Task RunOnDisk(Func<Task<bool>> work, string failure)
    {
        try
        {
            if (!await work())
            {
                OnFailed(failure, PanicSolution.Restart);
                return;
            }
        }
        catch (IOException e) when (ExceptionUtils.IsHDFull(e))
        {
            ReportFullDisk();
            return;
        }

        OnComplete();
    }

    protected void ReportFullDisk()
    {
        string body = Loc.alize(LocalizationSheet.System, "disk_full_body");
        OnFailed(Loc.alize(LocalizationSheet.System, "disk_full_header"), body, body, PanicSolution.Restart);
    }
}
