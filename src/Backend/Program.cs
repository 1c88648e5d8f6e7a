using Studio.Backend;

// The build asks for this.
return args is ["check-data", var folder] ? ServiceDataCheck.Run(folder, Console.Error) : await HostedServices.Run(args, Console.Error);
