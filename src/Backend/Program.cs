using Studio.Backend;

// The build runs "check-data".
return args is ["check-data", var folder] ? ServiceDataCheck.Run(folder, Console.Error) : await HostedServices.Run(args, Console.Error);
