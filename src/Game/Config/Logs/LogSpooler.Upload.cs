using System.Text;

namespace Studio.Game;

public static partial class LogSpooler
{
    /// <summary>Gets the address that today's lines may be uploaded to.</summary>
    public static async Task<bool> LoadStorageLink(string overrideBlobId)
    {
        string name = overrideBlobId.Length > 0 ? overrideBlobId : DayName();
        var url = await ServiceLocator.StorageManager.GetSignedUrl(new DesiredUrl(SignedUrlAction.Post, "LogFile", name));
        GameApp.Current.State.Logs.FileUrl = url ?? GameApp.Current.State.Logs.FileUrl;
        return url is not null;
    }

    /// <summary>Null before <see cref="LoadStorageLink"/>.</summary>
    public static string? GetLogFileUrl() => GameApp.Current.State.Logs.FileUrl?.FullUrl;

    /// <summary>Gives the last lines to the services, for support, under the name of the day on which that is. False without an address.</summary>
    public static async Task<bool> UploadLogs()
    {
        await LoadStorageLink("");
        return await SendLogs();
    }

    /// <summary>Gives the last lines to the services, at the address that <see cref="LoadStorageLink"/> has got. False when they are not there.</summary>
    public static async Task<bool> SendLogs()
    {
        if (GameApp.Current.State.Logs.FileUrl is not { } url)
        {
            return false;
        }

        string tail = ReadTail();
        return tail.Length == 0 || (await ServiceLocator.Requests.Execute(url, Encoding.UTF8.GetBytes(tail))).Success;
    }
}
