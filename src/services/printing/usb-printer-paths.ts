/** Members of a C# class: `GetPaths` answers the device paths of the USB printers that are plugged in. */
export const USB_PRINTER_PATHS = `
    [StructLayout(LayoutKind.Sequential)]
    public struct DeviceInterface {
        public int Size;
        public Guid Class;
        public int Flags;
        public IntPtr Reserved;
    }

    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    public struct InterfaceDetail {
        public int Size;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 512)]
        public string Path;
    }

    [DllImport("setupapi.dll", EntryPoint = "SetupDiGetClassDevsW", CharSet = CharSet.Unicode)]
    static extern IntPtr OpenDeviceSet(ref Guid deviceClass, string enumerator, IntPtr window, int flags);

    [DllImport("setupapi.dll", EntryPoint = "SetupDiEnumDeviceInterfaces")]
    static extern bool FindInterface(IntPtr deviceSet, IntPtr device, ref Guid deviceClass, int index, ref DeviceInterface found);

    [DllImport("setupapi.dll", EntryPoint = "SetupDiGetDeviceInterfaceDetailW", CharSet = CharSet.Unicode)]
    static extern bool ReadDetail(IntPtr deviceSet, ref DeviceInterface found, ref InterfaceDetail detail, int size, IntPtr neededSize, IntPtr device);

    [DllImport("setupapi.dll", EntryPoint = "SetupDiDestroyDeviceInfoList")]
    static extern bool CloseDeviceSet(IntPtr deviceSet);

    public static string[] GetPaths() {
        List<string> paths = new List<string>();
        Guid printers = new Guid("28d78fad-5a12-11d1-ae5b-0000f803a8c2");
        const int presentInterfaces = 0x12;
        IntPtr deviceSet = OpenDeviceSet(ref printers, null, IntPtr.Zero, presentInterfaces);
        if (deviceSet == new IntPtr(-1)) return paths.ToArray();

        DeviceInterface found = new DeviceInterface();
        found.Size = Marshal.SizeOf(typeof(DeviceInterface));
        for (int index = 0; FindInterface(deviceSet, IntPtr.Zero, ref printers, index, ref found); index++) {
            InterfaceDetail detail = new InterfaceDetail();
            // Windows wants the size of the record's fixed part, which depends on the process.
            detail.Size = IntPtr.Size == 8 ? 8 : 6;
            int size = Marshal.SizeOf(typeof(InterfaceDetail));
            if (ReadDetail(deviceSet, ref found, ref detail, size, IntPtr.Zero, IntPtr.Zero)) paths.Add(detail.Path);
        }
        CloseDeviceSet(deviceSet);
        return paths.ToArray();
    }
`;
