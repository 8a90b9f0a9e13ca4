!include "getProcessInfo.nsh"
Var pid

; The first thing the installer does once its progress page is up is to look for a running Tolvarin.
!macro customCheckAppRunning
  !ifndef BUILD_UNINSTALLER
    ${if} ${isUpdated}
    ${andIfNot} ${Silent}
      !insertmacro tellOfUpdate "Atualizando Tolvarin, por favor aguarde..."
    ${endIf}
  !endif
  !insertmacro IS_POWERSHELL_AVAILABLE
  !insertmacro _CHECK_APP_RUNNING
!macroend

; The banner lies over the progress page, as the second dialog in the installer's window. Windows shows the same text when it
; is asked to shut down meanwhile.
!macro tellOfUpdate TEXT
  FindWindow $0 "#32770" "" $HWNDPARENT
  FindWindow $0 "#32770" "" $HWNDPARENT $0
  GetDlgItem $0 $0 1000
  SendMessage $0 ${WM_SETTEXT} 0 "STR:${TEXT}"
  System::Call 'user32::ShutdownBlockReasonCreate(p $HWNDPARENT, w "${TEXT}")'
!macroend
